import { type TextKey, useT } from "@/i18n";
import { LOCATION_ERRORS } from "@/location/locationErrors";
import { useAppStore } from "@/store/appStore";

/** Text on why there is no position; `waiting` if the phone is still searching for one. */
export function useWhyNoPosition(waiting: TextKey): string {
  const t = useT();
  const isDenied = useAppStore((state) => state.locationPermissionStatus === "denied");
  const reason = useAppStore((state) => state.locationUnavailableReason) ?? "denied";
  if (!isDenied) return t(waiting);
  const { titleKey, detailKey } = LOCATION_ERRORS[reason];
  return detailKey ? `${t(titleKey)}. ${t(detailKey)}` : t(titleKey);
}
