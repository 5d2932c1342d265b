import type { Translate } from "@/i18n";
import { copyText } from "@/platform/clipboard";
import { openLink } from "@/platform/links";
import { shareText } from "@/platform/share";
import type { Pin, Trail } from "@/store/types";
import { hapticActionLink } from "@/theme/haptics";
import { geoLink, mapsPlace, shareMessage, type TrailChoice, webMapLink } from "./pinPlaces";

/**
 * Hands the pin's place to the system's share sheet as a text. Many desktops have none: there the
 * text is copied, and the promise resolves with true.
 */
export async function sharePin(
  pin: Pin,
  t: Translate,
  trail: Trail | null = null,
): Promise<boolean> {
  hapticActionLink();
  const message = shareMessage(pin, trail, t);
  return (await shareText(message)) === "unavailable" && copyText(message);
}

/** Shows the pin, or one end of its trail, in a map app; on the web where there is none. */
export async function openPinInMaps(
  pin: Pin,
  t: Translate,
  choice: TrailChoice | null = null,
): Promise<void> {
  hapticActionLink();
  const place = mapsPlace(pin, choice, t);
  if (!(await openLink(geoLink(place)))) await openLink(webMapLink(place.position));
}
