import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Told } from "./settingRows";

/** The text as it reads now; its component draws again only when it reads differently. */
export function useTold(text: Told): string;
export function useTold(text: Told | undefined): string | undefined;
export function useTold(text: Told | undefined): string | undefined {
  const t = useT();
  // Every change of the state asks each row: a fixed text has nothing to do with it.
  const told = useAppStore((state) => (typeof text === "function" ? text(state, t) : undefined));
  return typeof text === "string" ? t(text) : told;
}
