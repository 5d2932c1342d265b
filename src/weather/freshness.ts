import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LastWeather, WeatherSnapshot } from "@/store/types";

/** Older weather is fetched again. */
export const CACHE_TTL_MS = 1_200_000;
/** Older weather isn't shown. */
export const MAX_WEATHER_AGE_MS = 21_600_000;
const REFETCH_DISTANCE_M = 5000;
/** Weather from farther away isn't shown. */
const MAX_WEATHER_DISTANCE_M = 50_000;

const ageMs = ({ fetchedAt }: WeatherSnapshot, now: number) => now - fetchedAt;

export function isExpired(weather: WeatherSnapshot, now: number): boolean {
  return ageMs(weather, now) > MAX_WEATHER_AGE_MS;
}

/** Old weather that is still shown, together with its age. */
export function isStale(weather: WeatherSnapshot, now: number): boolean {
  return ageMs(weather, now) > CACHE_TTL_MS && !isExpired(weather, now);
}

/** The user's last weather; null if they are too far away from its place by now. */
export function weatherNear(last: LastWeather | null, user: LatLng | null): WeatherSnapshot | null {
  if (!last) return null;
  const movedM = user ? getDistance(last.lat, last.lng, user.latitude, user.longitude) : 0;
  return movedM > MAX_WEATHER_DISTANCE_M ? null : last.result;
}

/** Whether the user's weather is too old, or from a place too far away. */
export function shouldRefetch(
  last: LastWeather | null,
  lat: number,
  lng: number,
  now = Date.now(),
): boolean {
  if (!last || ageMs(last.result, now) > CACHE_TTL_MS) return true;
  return getDistance(last.lat, last.lng, lat, lng) > REFETCH_DISTANCE_M;
}
