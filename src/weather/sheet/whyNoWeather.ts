/*
 * Picks the text that explains missing weather, by a fixed order of causes.
 */
import type { TextKey } from "@/i18n";
import { LOCATION_ERRORS } from "@/location/locationErrors";
import type { LocationUnavailableReason } from "@/store/types";

/** Why there is no weather; null while it loads. */
export function whyNoWeather(now: {
  isPending: boolean;
  isPlaceKnown: boolean;
  locationError: LocationUnavailableReason | null;
}): TextKey | null {
  // Loading comes first, so no error shows during a retry. A known place rules out a location
  // error.
  if (now.isPending) return null;
  if (now.isPlaceKnown) return "weatherCard.offline";
  return now.locationError && LOCATION_ERRORS[now.locationError].titleKey;
}
