/*
 * Asks a web service for the address of a position and maps its reply to `PlaceAddress`. The
 * reply's shape isn't relied on: parts that are missing or not text become null, while an error
 * status rejects.
 */
import { GEOCODER_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import type { PlaceAddress } from "./types";

const TIMEOUT_MS = 8000;
/** Zoom level for an address at town level. */
const ZOOM = "10";

/** Address from a web service, since browsers have no geocoder, in the browser's language. */
export async function addressAt(latitude: number, longitude: number): Promise<PlaceAddress | null> {
  // Without a configured service the result is the same as for an unknown place.
  if (!GEOCODER_URL) return null;
  const query = new URLSearchParams({
    format: "jsonv2",
    zoom: ZOOM,
    lat: String(latitude),
    lon: String(longitude),
    "accept-language": navigator.language,
  });
  const reply: unknown = await withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const response = await fetch(`${GEOCODER_URL}/reverse?${query}`, { signal });
    if (!response.ok) throw new Error(`The geocoder answered ${response.status}`);
    return response.json();
  });
  // `Object` turns null or undefined into an empty object, so a reply without an address gives
  // four null parts instead of throwing.
  const { address } = Object(reply) as { address?: unknown };
  const { city, town, village, municipality, county, state, country } = Object(address) as Record<
    string,
    unknown
  >;
  // The first text wins: with no city, town "A" and village "B", `city` is "A".
  const text = (...values: unknown[]) => values.find((value) => typeof value === "string") ?? null;
  return {
    city: text(city, town, village, municipality),
    subregion: text(county),
    region: text(state),
    country: text(country),
  };
}
