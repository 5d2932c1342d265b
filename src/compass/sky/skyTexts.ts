import { nearestCardinalKey } from "@/geo/bearings";
import { formatWindSpeed } from "@/geo/format";
import {
  type DaylightWindow,
  getBlueHour,
  getGoldenHour,
  getMoonPhaseName,
  getMoonRiseSet,
  getSunRiseSet,
  type RiseSet,
} from "@/geo/sky";
import type { UnitSystem } from "@/geo/types";
import { getTimeLocale, type TextKey, type Translate } from "@/i18n";
import { listed } from "@/i18n/listed";
import { wholeDegrees } from "@/compass/lock/readout";
import type { Sky } from "./SkyContext";
import type { Wind } from "./wind";

/** What a card shows, line by line, and how it is said. */
interface BodyTexts {
  name: string;
  lines: string[];
  spoken: string;
}

/** One line, to be seen and to be heard. */
type Line = [shown: string, spoken: string];

const SPOKEN_DIRECTIONS = {
  n: "a11y.compass.dirN",
  ne: "a11y.compass.dirNE",
  e: "a11y.compass.dirE",
  se: "a11y.compass.dirSE",
  s: "a11y.compass.dirS",
  sw: "a11y.compass.dirSW",
  w: "a11y.compass.dirW",
  nw: "a11y.compass.dirNW",
} as const satisfies Record<string, TextKey>;

function bearingLine(azimuthDeg: number, t: Translate): Line {
  const degrees = wholeDegrees(azimuthDeg);
  const point = nearestCardinalKey(degrees) ?? "n";
  return [
    `${degrees}° ${t(`cardinals.${point}`)}`,
    t("a11y.compass.bearingDegreesDir", { degrees, direction: t(SPOKEN_DIRECTIONS[point]) }),
  ];
}

function clock(date: Date): string {
  return date.toLocaleTimeString(getTimeLocale(), { hour: "numeric", minute: "2-digit" });
}

function riseSetLine(event: RiseSet, t: Translate): Line {
  if (!("date" in event)) {
    const text = t(`compass.${event.kind}`);
    return [text, text];
  }
  const time = clock(event.date);
  const [shown, spoken] = bearingLine(event.azimuthDeg, t);
  return [
    t(`compass.${event.kind}AtBearing`, { time, bearing: shown }),
    t(`a11y.compass.${event.kind}AtBearing`, { time, bearing: spoken }),
  ];
}

function hourLine(window: DaylightWindow, key: "goldenRange" | "blueRange", t: Translate): Line[] {
  if (window.kind === "none") return [];
  const values = { start: clock(window.start), end: clock(window.end) };
  return [[t(`compass.${key}`, values), t(`a11y.compass.${key}`, values)]];
}

function sunLines({ now, latitude, longitude, sun }: Sky, t: Translate): Line[] {
  return [
    bearingLine(sun.azimuthDeg, t),
    riseSetLine(getSunRiseSet(now, latitude, longitude), t),
    ...hourLine(getGoldenHour(now, latitude, longitude), "goldenRange", t),
    ...hourLine(getBlueHour(now, latitude, longitude), "blueRange", t),
  ];
}

function moonLines({ now, latitude, longitude, moon }: Sky, t: Translate): Line[] {
  const name = getMoonPhaseName(moon.phase);
  const phase = t(`compass.phase${name.charAt(0).toUpperCase()}${name.slice(1)}` as TextKey);
  const percent = Math.round(moon.illumination * 100);
  return [
    bearingLine(moon.azimuthDeg, t),
    [
      `${phase} · ${t("compass.litFraction", { percent })}`,
      listed([phase, t("a11y.compass.litFraction", { percent })]),
    ],
    riseSetLine(getMoonRiseSet(now, latitude, longitude), t),
  ];
}

export function bodyTexts(body: "sun" | "moon", sky: Sky, t: Translate): BodyTexts {
  const name = t(`compass.${body}`);
  const lines = body === "sun" ? sunLines(sky, t) : moonLines(sky, t);
  return {
    name,
    lines: lines.map(([shown]) => shown),
    spoken: listed([name, ...lines.map(([, spoken]) => spoken)]),
  };
}

/** Unlike the sun and the moon, the wind has its bearing from the dial's own north. */
export function windTexts(
  { speedKmh, gustKmh }: Wind,
  dialBearingDeg: number,
  system: UnitSystem,
  t: Translate,
): BodyTexts {
  const [shown, spoken] = bearingLine(dialBearingDeg, t);
  const speed = formatWindSpeed(speedKmh, system, t);
  const force =
    gustKmh === null
      ? speed
      : t("compass.windGusting", { speed, gust: formatWindSpeed(gustKmh, system, t) });
  return {
    name: t("compass.wind"),
    lines: [t("compass.windFromLine", { bearing: shown }), force],
    spoken: t("a11y.compass.windFrom", { bearing: spoken, speed: force }),
  };
}
