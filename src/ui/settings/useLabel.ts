import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Label } from "./settingRows";

/** The text of a label; renders only when the text changes. */
export function useLabel(text: Label): string;
export function useLabel(text: Label | undefined): string | undefined;
export function useLabel(text: Label | undefined): string | undefined {
  const t = useT();
  // A text key doesn't depend on the state.
  const resolved = useAppStore((state) =>
    typeof text === "function" ? text(state, t) : undefined,
  );
  return typeof text === "string" ? t(text) : resolved;
}
