/*
 * Picks one measurement from the coming hours and pairs it with each hour's start, ready for a bar
 * chart.
 */
import { useMemo } from "react";
import type { WeatherHour } from "@/store/types";
import type { HourValue } from "@/weather/strip/HourlyBars";
import { upcomingHours } from "@/weather/vocabulary";

type Value = "windSpeedKph" | "pressureHpa" | "uvIndex" | "humidity";

/** One value of the coming hours, without hours that lack it. */
export function useHourValues(hours: readonly WeatherHour[], now: number, name: Value) {
  return useMemo(
    () =>
      upcomingHours(hours, now).flatMap((hour): HourValue[] => {
        const value = hour[name];
        // An empty array makes flatMap drop the hour. Only undefined counts as missing, so 0 is
        // kept.
        return value === undefined ? [] : [{ startsAt: hour.startsAt, value }];
      }),
    [hours, now, name],
  );
}
