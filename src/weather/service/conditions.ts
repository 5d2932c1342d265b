/*
 * Turns the weather service's condition codes into the app's own conditions, through a lookup
 * table that is inverted once when the module loads.
 */
import type { WeatherCondition } from "@/store/types";

/**
 * Codes are separated by exactly one space and matched with their case. The `Record` type demands
 * an entry for every condition.
 */
const CODES: Record<WeatherCondition, string> = {
  clear: "Clear MostlyClear Hot Frigid",
  partlyCloudy: "PartlyCloudy MostlyCloudy",
  cloudy: "Cloudy",
  wind: "Breezy Windy",
  fog: "Fog Foggy Haze Smoke Smoky Dust BlowingDust",
  drizzle: "Drizzle FreezingDrizzle",
  rain: "Rain HeavyRain Showers FreezingRain MixedRainfall Sleet MixedRainAndSleet",
  scatteredShowers: "ScatteredShowers SunShowers",
  hail: "Hail",
  snow:
    "Snow HeavySnow SnowShowers ScatteredSnowShowers Flurries SunFlurries BlowingSnow Blizzard " +
    "Devuvova WintryMix MixedRainAndSnow MixedSnowAndSleet",
  storm:
    "IsolatedThunderstorms ScatteredThunderstorms Thunderstorm Thunderstorms " +
    "SevereThunderstorm SevereThunderstorms StrongStorms",
  hurricane: "Hurricane TropicalStorm",
  tornado: "Tornado",
};

/**
 * Inverted for direct lookup: "Breezy Windy" under `wind` becomes two entries. A code listed twice
 * would go to the later condition.
 */
const BY_CODE = new Map(
  Object.entries(CODES).flatMap(([condition, codes]) =>
    codes.split(" ").map((code) => [code, condition as WeatherCondition]),
  ),
);

/** Unknown codes count as cloudy. */
export function toCondition(code: unknown): WeatherCondition {
  // A missing code becomes the text "undefined", which matches nothing and so gives cloudy.
  return BY_CODE.get(String(code)) ?? "cloudy";
}
