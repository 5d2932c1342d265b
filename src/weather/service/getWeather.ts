import type { WeatherSnapshot } from "@/store/types";
import { CACHE_TTL_MS } from "@/weather/freshness";
import { weatherKitProvider } from "./weatherKitProvider";

const cache = new Map<string, WeatherSnapshot>();

/** Decimals of latitude and longitude in a key: about 1 km. */
const CACHE_KEY_DECIMALS = 2;
const SCALE = 10 ** CACHE_KEY_DECIMALS;
const rounded = (degrees: number) => Math.round(degrees * SCALE) / SCALE;

/** Places with the same key share their weather. */
export const weatherCacheKey = (lat: number, lng: number, lang: string) =>
  [rounded(lat), rounded(lng), lang].join();

/** The last weather fetched for a key, of any age. */
export const cachedWeather = (key: string): WeatherSnapshot | null => cache.get(key) ?? null;

/** Rejects with a `WeatherLookupError`, or with the signal's reason when aborted. */
export async function getWeather(
  lat: number,
  lng: number,
  lang: string,
  signal?: AbortSignal,
): Promise<WeatherSnapshot> {
  const key = weatherCacheKey(lat, lng, lang);
  const cached = cachedWeather(key);
  if (cached && Date.now() - cached.fetchedAt < CACHE_TTL_MS) return cached;
  const weather = await weatherKitProvider.getWeather(lat, lng, lang, signal);
  cache.set(key, weather);
  return weather;
}

export const getActiveProviderName = () => weatherKitProvider.name;

/** Makes the next request go to the service. */
export const clearWeatherCache = () => cache.clear();
