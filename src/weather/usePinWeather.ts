import { useEffect, useEffectEvent, useState } from "react";
import type { LatLng } from "@/geo/types";
import { useLanguage } from "@/i18n";
import { onReconnect } from "@/platform/connection";
import type { WeatherSnapshot } from "@/store/types";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { getWeather, knownWeather, weatherKey } from "./service/getWeather";
import { shownWeather, type WeatherValue } from "./useWeather";

interface Found {
  /** Place of the result; null before the first one. */
  key: string | null;
  weather: WeatherSnapshot | null;
}

/** The weather at a pin; fetched while `active`. */
export function usePinWeather(
  { latitude, longitude }: LatLng,
  active: boolean,
): WeatherValue & { isLoading: boolean } {
  const language = useLanguage();
  const now = useMinuteClock(true);
  // Rounded, so that a trail's moving end keeps its weather.
  const key = weatherKey(latitude, longitude, language);
  const [found, setFound] = useState<Found>(() => ({ key: null, weather: knownWeather(key) }));
  const ask = useEffectEvent((signal: AbortSignal) =>
    getWeather(latitude, longitude, language, signal),
  );
  useEffect(() => {
    if (!active) return;
    const looking = new AbortController();
    const settle = (weather: WeatherSnapshot | null) => {
      if (!looking.signal.aborted) setFound({ key, weather });
    };
    const look = () => void ask(looking.signal).then(settle, () => settle(knownWeather(key)));
    look();
    const stop = onReconnect(look);
    return () => {
      looking.abort();
      stop();
    };
  }, [key, active]);
  return { ...shownWeather(found.weather, now), isLoading: found.key !== key };
}
