import type { TextKey } from "@/i18n";
import type { StateFields } from "@/store/fields";
import type { LocationUnavailableReason } from "@/store/types";
import { deniedHelp } from "./deniedHelp";

type LocationFields = Pick<
  StateFields,
  "locationPermissionStatus" | "locationUnavailableReason" | "devForceLocationDenied"
>;

/** Why the app gets no position, or null if it can get one. */
export function whyNoLocation(state: LocationFields): LocationUnavailableReason | null {
  if (state.devForceLocationDenied) return "denied";
  const isDenied = state.locationPermissionStatus === "denied";
  return state.locationUnavailableReason ?? (isDenied ? "denied" : null);
}

interface LocationError {
  titleKey: TextKey;
  detailKey: TextKey;
  /** The system settings are where the user can solve it. */
  showOpenSettings: true;
}

const DENIED: LocationError = {
  titleKey: "navigate.error.deniedTitle",
  detailKey: deniedHelp(),
  showOpenSettings: true,
};

/** What to tell the user. */
export const LOCATION_ERRORS: Record<LocationUnavailableReason, LocationError> = {
  servicesDisabled: {
    titleKey: "navigate.error.servicesOffTitle",
    detailKey: "navigate.error.servicesOffDetail",
    showOpenSettings: true,
  },
  coarse: {
    titleKey: "navigate.error.coarseTitle",
    detailKey: "navigate.error.coarseDetail",
    showOpenSettings: true,
  },
  denied: DENIED,
  error: DENIED,
};
