import { useEffect, useEffectEvent, useState } from "react";
import { useLanguage } from "@/i18n";
import { onReconnect } from "@/platform/connection";
import type { WeatherSnapshot } from "@/store/types";
import { useAppActive } from "@/ui/useAppActive";
import { useMinuteClock } from "@/ui/useClock";
import { cachedWeather, getWeather, weatherCacheKey } from "./service/getWeather";
import { shownWeather, usePinWeatherEnabled, type WeatherValue } from "./useWeather";

export interface PinWeatherState extends WeatherValue {
  loading: boolean;
}

const EMPTY: PinWeatherState = { weather: null, stale: false, loading: false };

interface Result {
  /** Cache key of the finished lookup; null before the first one. */
  key: string | null;
  weather: WeatherSnapshot | null;
}

/**
 * The weather at a point; fetched while `active`, if pin weather is on, and again when the app returns to
 * the foreground.
 */
export function usePinWeather(
  point: { lat: number; lng: number } | null,
  active: boolean,
): PinWeatherState {
  const isOn = usePinWeatherEnabled() && active;
  const isAppActive = useAppActive();
  const language = useLanguage();
  const now = useMinuteClock(isOn);
  // Rounded, so that a small move doesn't start a new lookup.
  const key = point && isOn ? weatherCacheKey(point.lat, point.lng, language) : null;
  const [result, setResult] = useState<Result>(() => ({
    key: null,
    weather: key === null ? null : cachedWeather(key),
  }));
  const fetchWeather = useEffectEvent((signal: AbortSignal) =>
    getWeather(point!.lat, point!.lng, language, signal),
  );
  useEffect(() => {
    if (key === null || !isAppActive) return;
    const controller = new AbortController();
    const finish = (weather: WeatherSnapshot | null) => {
      if (!controller.signal.aborted) setResult({ key, weather });
    };
    const look = () =>
      void fetchWeather(controller.signal).then(finish, () => finish(cachedWeather(key)));
    look();
    const stopListening = onReconnect(look);
    return () => {
      controller.abort();
      stopListening();
      // The next lookup shows as loading, not as failed.
      setResult(({ weather }) => ({ key: null, weather }));
    };
  }, [key, isAppActive]);
  if (key === null) return EMPTY;
  return { ...shownWeather(result.weather, now), loading: result.key !== key };
}
