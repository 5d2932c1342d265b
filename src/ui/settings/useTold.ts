import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { tell, type Told } from "./settingRows";

/** The text as it reads now; its component draws again only when it reads differently. */
export function useTold(text: Told): string;
export function useTold(text: Told | undefined): string | undefined;
export function useTold(text: Told | undefined): string | undefined {
  const t = useT();
  return useAppStore((state) => text && tell(text, state, t));
}
