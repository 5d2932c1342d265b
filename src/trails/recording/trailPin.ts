import type { LatLng } from "@/geo/types";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";

/** Value of `recordingTrailPinId` until the first position, where the pin is created. */
export const AWAITED_PIN_ID = "awaited";

/** Adds the pin of a new trail and returns its id. */
export function addTrailPin({
  latitude,
  longitude,
  accuracy,
}: LatLng & { accuracy: number | null }): string {
  return useAppStore.getState().addPin({
    name: i18n.t("trail.newTrailPin"),
    latitude,
    longitude,
    category: "route",
    photoUri: null,
    ...(accuracy === null ? {} : { accuracy }),
  });
}
