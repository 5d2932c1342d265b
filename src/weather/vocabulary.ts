import type { TextKey } from "@/i18n";
import type { WeatherCondition, WeatherHour, WeatherSnapshot } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

export const CONDITION_LABEL_KEY = {
  clear: "compass.condClear",
  partlyCloudy: "compass.condPartlyCloudy",
  cloudy: "compass.condCloudy",
  wind: "compass.condWind",
  fog: "compass.condFog",
  drizzle: "compass.condDrizzle",
  rain: "compass.condRain",
  scatteredShowers: "compass.condScatteredShowers",
  hail: "compass.condHail",
  snow: "compass.condSnow",
  storm: "compass.condStorm",
  hurricane: "compass.condHurricane",
  tornado: "compass.condTornado",
} as const satisfies Record<WeatherCondition, TextKey>;

/** Glyph by day, and by night where it differs. */
const WEATHER_GLYPH: Record<WeatherCondition, readonly [day: GlyphName, night?: GlyphName]> = {
  clear: ["sun", "moon"],
  partlyCloudy: ["cloud-sun", "cloud-moon"],
  cloudy: ["cloud"],
  wind: ["wind"],
  fog: ["smog"],
  drizzle: ["cloud-rain"],
  rain: ["cloud-showers-heavy"],
  scatteredShowers: ["cloud-sun-rain", "cloud-moon-rain"],
  hail: ["cloud-meatball"],
  snow: ["snowflake"],
  storm: ["cloud-bolt"],
  hurricane: ["hurricane"],
  tornado: ["tornado"],
};

export function weatherGlyphName(condition: WeatherCondition, isDaylight: boolean): GlyphName {
  const [day, night = day] = WEATHER_GLYPH[condition];
  return isDaylight ? day : night;
}

const HOUR_MS = 3_600_000;
/** Number of hours in the timeline and the charts. */
export const TIMELINE_HOURS = 12;

/** The hour in progress and those after it. */
export function upcomingHours(
  hours: readonly WeatherHour[],
  count: number,
  now = Date.now(),
): WeatherHour[] {
  return hours.filter(({ startsAt }) => startsAt > now - HOUR_MS).slice(0, Math.max(0, count));
}

/** Highest wind speeds of Beaufort forces 0 to 11, in km/h. */
const BEAUFORT_KMH = [1, 5, 11, 19, 28, 38, 49, 61, 74, 88, 102, 117];

export function beaufortForce(kmh: number): number {
  const force = BEAUFORT_KMH.findIndex((limit) => kmh <= limit);
  return force === -1 ? BEAUFORT_KMH.length : force;
}

/** Text key of the wind's name. */
export const beaufortLabelKey = (kmh: number) =>
  `weatherCard.beaufort.${beaufortForce(kmh)}` as "weatherCard.beaufort.0";

type UvBand = "low" | "moderate" | "high" | "veryHigh" | "extreme";

export function uvBand(index: number): UvBand {
  if (index < 3) return "low";
  if (index < 6) return "moderate";
  if (index < 8) return "high";
  return index < 11 ? "veryHigh" : "extreme";
}

type PressureTendency = NonNullable<WeatherSnapshot["pressureTrend"]>;

/** Period over which the tendency is calculated. */
const PRESSURE_TENDENCY_HOURS = 3;
/** Slower changes count as steady. */
export const PRESSURE_FLAT_HPA_PER_HOUR = 0.4;

/** Text key; an unknown tendency counts as steady. */
export const pressureTrendKey = (tendency: PressureTendency | null) =>
  `weatherCard.pressure.${tendency ?? "steady"}` as const;

export function pressureTrendArrow(tendency: PressureTendency | null): string {
  if (tendency === "rising") return "↗";
  return tendency === "falling" ? "↘" : "→";
}

/** Tendency of the next three hours, by linear regression; null with fewer than two points. */
export function pressureTrendFromSeries(
  series: readonly { startsAt: number; value: number }[],
): PressureTendency | null {
  const start = series[0]?.startsAt ?? 0;
  const points = series
    .map(({ startsAt, value }) => ({ hours: (startsAt - start) / HOUR_MS, value }))
    .filter(({ hours }) => hours <= PRESSURE_TENDENCY_HOURS);
  const sumOf = (term: (point: { hours: number; value: number }) => number) =>
    points.reduce((sum, point) => sum + term(point), 0);
  const meanHours = sumOf(({ hours }) => hours) / points.length;
  const meanValue = sumOf(({ value }) => value) / points.length;
  const slope =
    sumOf(({ hours, value }) => (hours - meanHours) * (value - meanValue)) /
    sumOf(({ hours }) => (hours - meanHours) ** 2);
  if (!Number.isFinite(slope)) return null;
  if (slope <= -PRESSURE_FLAT_HPA_PER_HOUR) return "falling";
  return slope >= PRESSURE_FLAT_HPA_PER_HOUR ? "rising" : "steady";
}
