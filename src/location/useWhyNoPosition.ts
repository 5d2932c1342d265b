import { type TextKey, useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { LOCATION_ERRORS, whyNoLocation } from "./locationErrors";

/** Text on why there is no position; `waiting` if the phone is still searching for one. */
export function useWhyNoPosition(waiting: TextKey): string {
  const t = useT();
  const reason = useAppStore(whyNoLocation);
  if (!reason) return t(waiting);
  const { titleKey, detailKey } = LOCATION_ERRORS[reason];
  return `${t(titleKey)}. ${t(detailKey)}`;
}
