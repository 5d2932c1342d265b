import { useMemo } from "react";
import { useWeatherValue } from "@/weather/useWeather";

/** A slower wind has no clear direction. */
const MIN_VISIBLE_KPH = 3;
/** Speed from which the glyph has its full size. */
const FULL_STRENGTH_KPH = 30;

export interface Wind {
  /** From true north. */
  windFromDeg: number;
  windSpeedKph: number;
  windGustKph: number | null;
  /** The reading is old. */
  stale: boolean;
}

/** The wind at the user's position; null while hidden, unknown or below `MIN_VISIBLE_KPH`. */
export function useShownWind(): Wind | null {
  const { weather, stale } = useWeatherValue();
  return useMemo(() => {
    if (!weather || weather.windSpeedKph < MIN_VISIBLE_KPH) return null;
    const { windFromDeg, windSpeedKph, windGustKph } = weather;
    return { windFromDeg, windSpeedKph, windGustKph, stale };
  }, [weather, stale]);
}

/** Size of the wind glyph, as a share of its chip, and its opacity: both grow with the speed. */
export function windLook(windSpeedKph: number): { share: number; opacity: number } {
  const strength = (windSpeedKph - MIN_VISIBLE_KPH) / (FULL_STRENGTH_KPH - MIN_VISIBLE_KPH);
  const eased = Math.min(1, Math.max(0, strength)) ** 0.7;
  return { share: 0.62 + 0.38 * eased, opacity: 0.6 + 0.4 * eased };
}
