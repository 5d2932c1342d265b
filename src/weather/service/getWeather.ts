import { WEATHER_API_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import type { WeatherSnapshot } from "@/store/types";
import { CACHE_TTL_MS } from "@/weather/freshness";
import { recordWeatherExchange } from "./exchanges";
import { readReply, WeatherLookupError } from "./readReply";

const TIMEOUT_MS = 8000;

/** By place, to about a kilometre, and language. */
const cache = new Map<string, WeatherSnapshot>();

const cell = (degrees: number) => Math.round(degrees * 100) / 100 + 0;

/** Places with one key share their weather. */
export const weatherKey = (lat: number, lng: number, lang: string) =>
  [cell(lat), cell(lng), lang].join();

/** The last weather fetched for a place, of any age. */
export const knownWeather = (key: string): WeatherSnapshot | null => cache.get(key) ?? null;

function statusError(status: number): WeatherLookupError {
  if (status === 404) {
    return new WeatherLookupError("noCoverage", "No weather coverage for this location.");
  }
  const kind = status >= 500 ? "network" : "other";
  return new WeatherLookupError(kind, `Weather endpoint returned ${status}.`);
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

async function ask(url: string, signal: AbortSignal): Promise<WeatherSnapshot> {
  const startedAt = Date.now();
  const record = (status: number | null, body: string | null, error: string | null) =>
    recordWeatherExchange({
      startedAt,
      durationMs: Date.now() - startedAt,
      url,
      status,
      body,
      error,
    });
  const response = await fetch(url, { signal }).catch((error: unknown) => {
    record(null, null, messageOf(error));
    const message = "Network request failed while fetching weather.";
    throw new WeatherLookupError("network", message, error);
  });
  const { ok, status } = response;
  const body = await response.text();
  if (ok) {
    record(status, body, null);
    return readReply(JSON.parse(body), Date.now());
  }
  const isUncovered = status === 404;
  record(
    status,
    body,
    isUncovered ? "no coverage for this location" : `endpoint returned ${status}`,
  );
  throw statusError(status);
}

async function fetchWeather(
  lat: number,
  lng: number,
  lang: string,
  signal?: AbortSignal,
): Promise<WeatherSnapshot> {
  if (!WEATHER_API_URL) {
    throw new WeatherLookupError("network", "This build has no weather service.");
  }
  const url = `${WEATHER_API_URL}/weather?lat=${lat}&lng=${lng}&lang=${encodeURIComponent(lang)}`;
  try {
    return await withinLimits({ timeoutMs: TIMEOUT_MS, signal }, (limit) => ask(url, limit));
  } catch (error) {
    // An aborted request isn't a failure.
    signal?.throwIfAborted();
    if (error instanceof WeatherLookupError) throw error;
    throw new WeatherLookupError("network", messageOf(error), error);
  }
}

/** Rejects with a `WeatherLookupError`, or with the signal's reason when aborted. */
export async function getWeather(
  lat: number,
  lng: number,
  lang: string,
  signal?: AbortSignal,
): Promise<WeatherSnapshot> {
  const key = weatherKey(lat, lng, lang);
  const known = knownWeather(key);
  if (known && Date.now() - known.fetchedAt < CACHE_TTL_MS) return known;
  const weather = await fetchWeather(lat, lng, lang, signal);
  cache.set(key, weather);
  return weather;
}

/** Makes the next request go to the service. */
export const clearWeatherCache = () => cache.clear();
