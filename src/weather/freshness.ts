import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LastWeather, WeatherSnapshot } from "@/store/types";

export const CACHE_TTL_MS = 1_200_000;
const MAX_WEATHER_AGE_MS = 21_600_000;
const REFETCH_DISTANCE_M = 5000;

const ageMs = ({ fetchedAt }: WeatherSnapshot, now: number) => now - fetchedAt;

/** Too old to be shown. */
export function isExpired(weather: WeatherSnapshot, now: number): boolean {
  return ageMs(weather, now) > MAX_WEATHER_AGE_MS;
}

/** Shown with its age. */
export function isStale(weather: WeatherSnapshot, now: number): boolean {
  return ageMs(weather, now) > CACHE_TTL_MS && !isExpired(weather, now);
}

export function shouldRefetch(last: LastWeather | null, at: LatLng, now: number): boolean {
  if (!last || ageMs(last.result, now) > CACHE_TTL_MS) return true;
  return distanceBetween({ latitude: last.lat, longitude: last.lng }, at) > REFETCH_DISTANCE_M;
}
