import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Told } from "./settingRows";

/** The resolved text; renders only when it changes. */
export function useTold(text: Told): string;
export function useTold(text: Told | undefined): string | undefined;
export function useTold(text: Told | undefined): string | undefined {
  const t = useT();
  // Fixed texts don't depend on the state.
  const told = useAppStore((state) => (typeof text === "function" ? text(state, t) : undefined));
  return typeof text === "string" ? t(text) : told;
}
