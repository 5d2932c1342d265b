import type { Translate } from "@/i18n";
import { copyText } from "@/platform/clipboard";
import { openLink } from "@/platform/links";
import { shareText } from "@/platform/share";
import type { Pin, Trail } from "@/store/types";
import { hapticActionLink } from "@/theme/haptics";
import { geoLink, mapsPlace, shareMessage, type TrailChoice, shareMapsUrl } from "./pinPlaces";

/** Shares the pin as text. Without a share sheet the text is copied, and the result is true. */
export async function sharePin(
  pin: Pin,
  t: Translate,
  trail: Trail | null = null,
): Promise<boolean> {
  hapticActionLink();
  const message = shareMessage(pin, trail, t);
  return (await shareText(message)) === "unavailable" && copyText(message);
}

/** Opens the place in a map app, or on a map website if there is none. */
export async function openPinInMaps(
  pin: Pin,
  t: Translate,
  choice: TrailChoice | null = null,
): Promise<void> {
  hapticActionLink();
  const place = mapsPlace(pin, choice, t);
  if (!(await openLink(geoLink(place)))) await openLink(shareMapsUrl(place.position));
}
