import type { TextKey } from "@/i18n";
import { deniedHelp } from "@/location/deniedHelp";
import type { LocationUnavailableReason } from "@/store/types";

/** Why there is no guidance, and what the user can do about it. */
export interface NavSetupError {
  titleKey: TextKey;
  detailKey?: TextKey;
  /** In the words of the system, where the app has none. */
  detailRaw?: string;
  /** The remedy lies in the system's settings. */
  showOpenSettings?: boolean;
}

const DENIED: NavSetupError = {
  titleKey: "navigate.error.deniedTitle",
  detailKey: deniedHelp(),
  showOpenSettings: true,
};

export const LOCATION_ERRORS: Record<LocationUnavailableReason, NavSetupError> = {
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

export const TIMEOUT_ERROR: NavSetupError = {
  titleKey: "navigate.error.timeoutTitle",
  detailKey: "navigate.error.timeoutDetail",
};

export function setupFailedError(error: unknown): NavSetupError {
  const message = error instanceof Error && error.message ? error.message : String(error);
  return { titleKey: "navigate.error.setupFailedTitle", detailRaw: message };
}
