/*
 * Fetches the provider's name and logos for a language and screen density, and keeps each
 * successful answer in memory while the app runs. Failures of any kind come back as null and are
 * not kept, so a later call asks again.
 */
import { WEATHER_PROVIDER_URL } from "@/platform/buildSettings";
import { membersOf, text } from "./values";

/** The weather provider's name, and its logo for light and dark backgrounds. */
export interface WeatherAttribution {
  serviceName: string;
  logoLightUrl: string;
  logoDarkUrl: string;
}

const cache = new Map<string, WeatherAttribution>();

/**
 * Picks the nearest of three logo sizes: 2.625 gives "3x", 2 gives "2x" and 1.25 gives "1x".
 */
function logoScale(pixelScale: number): string {
  if (pixelScale >= 2.5) return "3x";
  return pixelScale >= 1.5 ? "2x" : "1x";
}

/** Null if the provider can't be reached or names no logo. */
export async function getWeatherAttribution(
  languageCode: string,
  pixelScale: number,
  signal?: AbortSignal,
): Promise<WeatherAttribution | null> {
  const scale = logoScale(pixelScale);
  // Densities that share a logo size share an entry, such as "en@2x" for both 2 and 2.25.
  const key = `${languageCode}@${scale}`;
  const cached = cache.get(key);
  if (cached) return cached;
  try {
    const url = `${WEATHER_PROVIDER_URL}/attribution/${languageCode}`;
    const response = await fetch(url, signal && { signal });
    if (!response.ok) return null;
    const reply = membersOf(await response.json());
    // The size is part of the member's name, as in `logoLight@2x`.
    const [light, dark] = [text(reply[`logoLight@${scale}`]), text(reply[`logoDark@${scale}`])];
    // Both logos are required; an empty path counts as missing.
    if (!light || !dark) return null;
    const attribution = {
      serviceName: text(reply["serviceName"]) ?? "Apple Weather",
      logoLightUrl: WEATHER_PROVIDER_URL + light,
      logoDarkUrl: WEATHER_PROVIDER_URL + dark,
    };
    cache.set(key, attribution);
    return attribution;
  } catch {
    // An aborted request ends here too, so callers get null instead of a rejection.
    return null;
  }
}
