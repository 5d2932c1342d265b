/*
 * Gathers what HourlyBars needs regardless of the measurement: hours, height, locale and the
 * card's background as the colour to fade to. Cards spread the result and add scale, colours and
 * format.
 */
import { useMemo } from "react";
import { getTimeLocale } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import type { HourValue } from "@/weather/strip/HourlyBars";
import { TIMELINE_HOURS, upcomingHours } from "@/weather/vocabulary";
import { CARD_PADDING } from "./cardLayout";
import { MODULE_CARD_HEIGHT } from "./ModuleCard";

type Value = "windSpeedKph" | "pressureHpa" | "uvIndex" | "humidity";

/** The chart properties that all module cards share; hours without the value are left out. */
export function useModuleChart({ hourly }: WeatherSnapshot, now: number, name: Value) {
  const { surfaceContainerHighest: fadeTo } = useM3Colors();
  // `now` is a dependency, so a caller passing a new time on each render rebuilds the list each
  // time.
  const hours = useMemo(
    () =>
      upcomingHours(hourly, TIMELINE_HOURS, now).flatMap((hour): HourValue[] => {
        const value = hour[name];
        return value === undefined ? [] : [{ startsAt: hour.startsAt, value }];
      }),
    [hourly, now, name],
  );
  // The space inside the padding: 128 − 2 × 12 = 104. It stays so even if large text makes the
  // card taller.
  const height = MODULE_CARD_HEIGHT - 2 * CARD_PADDING;
  return { hours, height, timeLocale: getTimeLocale(), fadeTo };
}
