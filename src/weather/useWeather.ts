import { useEffect, useSyncExternalStore } from "react";
import { useLanguage } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { onReconnect } from "@/platform/connection";
import { useAppStore } from "@/store/appStore";
import type { WeatherSnapshot } from "@/store/types";
import { useMinuteClock } from "@/ui/useClock";
import { isExpired, isStale, weatherNear } from "./freshness";
import { getWeatherPending, refreshWeather, subscribeWeatherPending } from "./refresh";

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

export const useWeatherEnabled = () => useAppStore((state) => state.showWeather);
export const usePinWeatherEnabled = () => useAppStore((state) => state.pinWeather);

/** The user's weather as last fetched; none while weather is off, unless the setting is ignored. */
export function useWeatherValue(ignoreSetting = false): WeatherValue {
  const isOn = useWeatherEnabled() || ignoreSetting;
  const weather = useAppStore(({ lastWeather, sharedUserLocation }) =>
    isOn ? weatherNear(lastWeather, sharedUserLocation) : null,
  );
  return shownWeather(weather, useMinuteClock(weather !== null));
}

export const useWeatherPending = () =>
  useSyncExternalStore(subscribeWeatherPending, getWeatherPending);

/** Keeps the user's weather fresh while `active`, if weather is on or the setting is ignored. */
export function useWeatherRefresh(active: boolean, ignoreSetting = false): void {
  const isOn = useWeatherEnabled() || ignoreSetting;
  const isRefreshing = active && isOn;
  const location = useDisplayedLocation();
  const language = useLanguage();
  // Weather becomes stale without new positions, too.
  const minute = useMinuteClock(isRefreshing);
  useEffect(() => {
    if (isRefreshing) void refreshWeather();
  }, [isRefreshing, location, language, minute]);
  useEffect(
    () => (isRefreshing ? onReconnect(() => void refreshWeather({ skipPause: true })) : undefined),
    [isRefreshing],
  );
}
