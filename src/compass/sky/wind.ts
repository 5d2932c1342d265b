import { useMemo } from "react";
import { useAppStore } from "@/store/appStore";
import { useUserWeather } from "@/weather/useWeather";

/** A weaker wind comes from anywhere. */
const MIN_KMH = 3;
/** From here on a stronger wind looks no stronger. */
const FULL_KMH = 30;

export interface Wind {
  /** From true north. */
  fromDeg: number;
  speedKmh: number;
  gustKmh: number | null;
  isStale: boolean;
}

/** The wind where the user is; null while it is not shown, unknown or too weak to have a direction. */
export function useShownWind(): Wind | null {
  const isShown = useAppStore((state) => state.showWeather);
  const { weather, stale: isStale } = useUserWeather();
  return useMemo(() => {
    if (!isShown || !weather || weather.windSpeedKph < MIN_KMH) return null;
    const { windFromDeg, windSpeedKph, windGustKph } = weather;
    return { fromDeg: windFromDeg, speedKmh: windSpeedKph, gustKmh: windGustKph, isStale };
  }, [isShown, weather, isStale]);
}

/** How much of its chip the wind fills, and how clearly: a breeze is seen as one. */
export function windLook(speedKmh: number): { share: number; opacity: number } {
  const strength = (speedKmh - MIN_KMH) / (FULL_KMH - MIN_KMH);
  const eased = Math.min(1, Math.max(0, strength)) ** 0.7;
  return { share: 0.62 + 0.38 * eased, opacity: 0.6 + 0.4 * eased };
}
