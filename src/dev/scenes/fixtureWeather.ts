/*
 * Builds a fixed weather snapshot whose only variable part is time, taken from the fixture clock.
 * The current conditions are written out by hand, while the hourly forecast is made from a table
 * of rows, one hour apart.
 */
import { fixtureNowMs } from "@/store/screenshotMode";
import type { WeatherCondition, WeatherHour, WeatherSnapshot } from "@/store/types";

const HOUR_MS = 3_600_000;

type HourRow = readonly [
  temperatureC: number,
  condition: WeatherCondition,
  uvIndex: number,
  humidity: number,
  precipChance: number,
  windSpeedKph: number,
  pressureHpa: number,
];

/** A warm day that ends in rain. */
const HOURS: readonly HourRow[] = [
  [27, "cloudy", 6, 0.82, 0.05, 5, 1013],
  [29, "partlyCloudy", 7, 0.74, 0.05, 6, 1013],
  [31, "clear", 8, 0.66, 0, 7, 1012],
  [30, "partlyCloudy", 6, 0.6, 0.1, 9, 1011],
  [28, "cloudy", 3, 0.68, 0.3, 12, 1010],
  [26, "rain", 1, 0.78, 0.7, 15, 1008],
  [24, "rain", 0, 0.85, 0.6, 13, 1008],
  [22, "drizzle", 0, 0.88, 0.4, 10, 1009],
  [21, "cloudy", 0, 0.9, 0.2, 8, 1010],
  [20, "partlyCloudy", 0, 0.89, 0.1, 7, 1011],
  [19, "clear", 0, 0.87, 0.05, 6, 1011],
  [18, "clear", 0, 0.86, 0.05, 5, 1012],
];
/**
 * Rows 0 to 7 count as daylight. If the fixture clock reads 12:48, the forecast starts at 12:00
 * and the first dark hour is row 8, at 20:00.
 */
const DAYLIGHT_HOURS = 8;
const WIND_FROM_DEG = 280;

export function buildFixtureWeather(): WeatherSnapshot {
  // `setMinutes` returns the new time in milliseconds, here the start of the current local hour.
  // The snapshot's own times and each hour's `startsAt` build on it.
  const firstHour = new Date(fixtureNowMs()).setMinutes(0, 0, 0);
  // These values aren't derived from the first row of `HOURS`, which has 27 °C against 29 here.
  // After editing one, check the other, and also that `pressureTrend` still fits the rows, which
  // go from 1013 down to 1008 hPa.
  return {
    temperatureC: 29,
    feelsLikeC: 30,
    windFromDeg: WIND_FROM_DEG,
    windSpeedKph: 5,
    windGustKph: 11,
    condition: "cloudy",
    isDaylight: true,
    precipChance: 0.05,
    fetchedAt: firstHour,
    observedAt: firstHour,
    attributionURL: null,
    pressureHpa: 1013,
    pressureTrend: "falling",
    uvIndex: 6,
    humidity: 0.73,
    visibilityM: 16_000,
    dewPointC: 23,
    alerts: [],
    hourly: HOURS.map(
      (
        [temperatureC, condition, uvIndex, humidity, precipChance, windSpeedKph, pressureHpa],
        index,
      ): WeatherHour => ({
        startsAt: firstHour + index * HOUR_MS,
        isDaylight: index < DAYLIGHT_HOURS,
        windFromDeg: WIND_FROM_DEG,
        temperatureC,
        condition,
        uvIndex,
        humidity,
        precipChance,
        windSpeedKph,
        pressureHpa,
      }),
    ),
  };
}
