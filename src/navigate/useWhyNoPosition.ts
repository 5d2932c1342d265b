import { type TextKey, useT } from "@/i18n";
import { LOCATION_ERRORS } from "@/location/locationErrors";
import { useAppStore } from "@/store/appStore";

/** What to do where the position may not be known; else that it is waited for. */
export function useWhyNoPosition(waiting: TextKey): string {
  const t = useT();
  const isDenied = useAppStore((state) => state.locationPermissionStatus === "denied");
  const reason = useAppStore((state) => state.locationUnavailableReason) ?? "denied";
  return t((isDenied && LOCATION_ERRORS[reason].detailKey) || waiting);
}
