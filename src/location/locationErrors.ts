import type { TextKey } from "@/i18n";
import { locationSettings } from "@/platform/links";
import type { LocationSettings } from "@/platform/links/types";
import { looksApproximate } from "@/platform/location";
import type { StateFields } from "@/store/fields";
import type { LocationUnavailableReason } from "@/store/types";

const HELP = {
  app: "navigate.error.deniedDetail",
  addressBar: "gps.allowInAddressBar",
  pageMenu: "gps.allowInPageMenu",
  ownBrowser: "gps.allowInOwnBrowser",
  secureAddress: "gps.allowNeedsSecureAddress",
} as const satisfies Record<LocationSettings, TextKey>;

/** How to allow the location on this device or in this browser. */
export const deniedHelp = (): TextKey => HELP[locationSettings()];

type LocationFields = Pick<
  StateFields,
  | "locationPermissionStatus"
  | "locationUnavailableReason"
  | "sharedUserLocation"
  | "devForceLocationDenied"
>;

/** Why the app gets no exact position, or null if it can get one. */
export function whyNoLocation(state: LocationFields): LocationUnavailableReason | null {
  if (state.devForceLocationDenied) return "denied";
  if (state.locationUnavailableReason) return state.locationUnavailableReason;
  if (state.locationPermissionStatus === "denied") return "denied";
  return looksApproximate(state.sharedUserLocation?.accuracy ?? null) ? "coarse" : null;
}

interface LocationError {
  titleKey: TextKey;
  detailKey: TextKey;
  /** The user can solve the problem in the system settings. */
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
