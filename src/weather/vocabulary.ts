import type { TextKey } from "@/i18n";
import type { WeatherCondition, WeatherHour } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Text and icon by day, and by night where they differ. */
const CONDITIONS: Record<WeatherCondition, [TextKey, GlyphName, GlyphName?]> = {
  clear: ["compass.condClear", "sun", "moon"],
  partlyCloudy: ["compass.condPartlyCloudy", "cloud-sun", "cloud-moon"],
  cloudy: ["compass.condCloudy", "cloud"],
  wind: ["compass.condWind", "wind"],
  fog: ["compass.condFog", "smog"],
  drizzle: ["compass.condDrizzle", "cloud-rain"],
  rain: ["compass.condRain", "cloud-showers-heavy"],
  scatteredShowers: ["compass.condScatteredShowers", "cloud-sun-rain", "cloud-moon-rain"],
  hail: ["compass.condHail", "cloud-meatball"],
  snow: ["compass.condSnow", "snowflake"],
  storm: ["compass.condStorm", "cloud-bolt"],
  hurricane: ["compass.condHurricane", "hurricane"],
  tornado: ["compass.condTornado", "tornado"],
};

export const conditionKey = (condition: WeatherCondition) => CONDITIONS[condition][0];

export function weatherGlyphName(condition: WeatherCondition, isDaylight: boolean): GlyphName {
  const [, day, night] = CONDITIONS[condition];
  return isDaylight ? day : (night ?? day);
}

const HOUR_MS = 3_600_000;
const TIMELINE_HOURS = 12;

/** The hour in progress and those after it. */
export function upcomingHours(hours: readonly WeatherHour[], now: number): WeatherHour[] {
  return hours.filter(({ startsAt }) => startsAt > now - HOUR_MS).slice(0, TIMELINE_HOURS);
}

/** Index of an hour in newer data; 0 for a past one. */
export function placeOfHour(hours: readonly WeatherHour[], chosenAt: number): number {
  return Math.max(
    0,
    hours.findIndex(({ startsAt }) => startsAt === chosenAt),
  );
}

/** Highest wind speeds of forces 0 to 11, in km/h. */
const BEAUFORT_KMH = [1, 5, 11, 19, 28, 38, 49, 61, 74, 88, 102, 117];

export function beaufortForce(kmh: number): number {
  const force = BEAUFORT_KMH.findIndex((limit) => kmh <= limit);
  return force === -1 ? BEAUFORT_KMH.length : force;
}

type UvBand = "low" | "moderate" | "high" | "veryHigh" | "extreme";

export function uvBand(index: number): UvBand {
  if (index < 3) return "low";
  if (index < 6) return "moderate";
  if (index < 8) return "high";
  return index < 11 ? "veryHigh" : "extreme";
}

type Tendency = "rising" | "falling" | "steady";

const TENDENCY_WINDOW_MS = 3 * HOUR_MS;
/** Slower changes count as steady. */
export const FLAT_HPA_PER_HOUR = 0.4;

/** Trend of the pressure over the next hours; null if unknown. */
export function pressureTendency(
  series: readonly { startsAt: number; value: number }[],
): Tendency | null {
  const start = series[0]?.startsAt ?? 0;
  const points = series.filter(({ startsAt }) => startsAt <= start + TENDENCY_WINDOW_MS);
  const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  const hours = points.map(({ startsAt }) => (startsAt - start) / HOUR_MS);
  const [middle, level] = [mean(hours), mean(points.map(({ value }) => value))];
  const spread = hours.reduce((sum, hour) => sum + (hour - middle) ** 2, 0);
  if (points.length < 2 || spread === 0) return null;
  const rise = points.reduce(
    (sum, { value }, i) => sum + (hours[i]! - middle) * (value - level),
    0,
  );
  const slope = rise / spread;
  if (slope <= -FLAT_HPA_PER_HOUR) return "falling";
  return slope >= FLAT_HPA_PER_HOUR ? "rising" : "steady";
}
