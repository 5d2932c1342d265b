import { useEffect } from "react";
import { useStore } from "zustand";
import { useLanguage } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { onReconnect } from "@/platform/connection";
import { useAppStore } from "@/store/appStore";
import type { WeatherSnapshot } from "@/store/types";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { isExpired, isStale } from "./freshness";
import { refreshWeather, weatherFetch } from "./refresh";

export interface WeatherValue {
  weather: WeatherSnapshot | null;
  stale: boolean;
}

const NO_WEATHER: WeatherValue = { weather: null, stale: false };

/** The weather unless it has expired, and whether it is stale. */
export function shownWeather(weather: WeatherSnapshot | null, now: number): WeatherValue {
  if (!weather || isExpired(weather, now)) return NO_WEATHER;
  return { weather, stale: isStale(weather, now) };
}

/** The weather where the user is, as last fetched. */
export function useUserWeather(): WeatherValue {
  const weather = useAppStore((state) => state.lastWeather?.result ?? null);
  return shownWeather(weather, useMinuteClock(weather !== null));
}

export function useIsWeatherPending(): boolean {
  return useStore(weatherFetch, ({ isPending }) => isPending);
}

/** Refreshes the weather while `active`. */
export function useWeatherRefresh(active: boolean): void {
  const location = useDisplayedLocation();
  const language = useLanguage();
  // It also gets stale without new positions.
  const minute = useMinuteClock(active);
  useEffect(() => {
    if (active) void refreshWeather();
  }, [active, location, language, minute]);
  useEffect(
    () => (active ? onReconnect(() => void refreshWeather({ isWanted: true })) : undefined),
    [active],
  );
}
