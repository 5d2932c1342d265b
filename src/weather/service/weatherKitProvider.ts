/*
 * Asks the weather service for one place and returns the parsed snapshot. `getWeather` sets the
 * limits and settles which error the caller sees, while `ask` makes the request, logs it and hands
 * the body to `mapWorkerPayload`. Failures leave as a `WeatherLookupError`, except that an aborted
 * caller gets its signal's reason.
 */
import { WEATHER_API_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import type { WeatherSnapshot } from "@/store/types";
import { recordWeatherExchange } from "./exchanges";
import { mapWorkerPayload, WeatherLookupError } from "./mapWorkerPayload";

const TIMEOUT_MS = 8000;

/**
 * 404 means no coverage. From 500 up the fault counts as "network", so 503 does, while 429 is
 * "other".
 */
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
  // The duration is taken when this is called, so it includes reading the body if there is one.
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
  // Read as text rather than with `json()`, so that the log gets the raw reply.
  const body = await response.text();
  if (ok) {
    // Logged before parsing: a body that is malformed or incomplete is then still in the log.
    record(status, body, null);
    return mapWorkerPayload(JSON.parse(body));
  }
  const isUncovered = status === 404;
  record(
    status,
    body,
    isUncovered ? "no coverage for this location" : `endpoint returned ${status}`,
  );
  throw statusError(status);
}

async function getWeather(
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
    // `limit` is the signal handed to `fetch`, so the request itself is what gets cancelled.
    return await withinLimits({ timeoutMs: TIMEOUT_MS, signal }, (limit) => ask(url, limit));
  } catch (error) {
    // Throws the signal's reason: an aborted request isn't a failure.
    signal?.throwIfAborted();
    // This comes after the abort check because `ask` wraps an aborted fetch in a
    // `WeatherLookupError` too. Anything else, such as a `SyntaxError` from `JSON.parse`, becomes
    // "network".
    if (error instanceof WeatherLookupError) throw error;
    throw new WeatherLookupError("network", messageOf(error), error);
  }
}

/** The weather service, without a cache. */
export const weatherKitProvider = { name: "apple-weatherkit", getWeather };
