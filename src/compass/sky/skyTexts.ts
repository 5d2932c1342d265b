/*
 * Turns the calculated sky and the wind into the texts of their cards, once as short lines to read
 * and once as a single label for screen readers. Sun and moon start from a `Sky`, whose moment and
 * place also give rise, set and the special hours, so that all lines of a card belong together.
 * Small formatters come in pairs, one for each form, and the label is joined by `listed`.
 */
import { wholeDegrees } from "@/compass/lock/readout";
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
import { formatClock } from "@/i18n/relativeTime";
import type { Sky } from "./SkyContext";
import type { Wind } from "./wind";

/** Texts of a card about the sun, the moon or the wind. */
export interface CelestialTexts {
  label: string;
  /**
   * In the order of display; an empty text must not get in here, as it would be a blank line.
   */
  lines: string[];
  a11yLabel: string;
}

/**
 * Full words instead of letters. `satisfies` checks that each value is a text key and still keeps
 * the exact keys for `t`.
 */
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

/**
 * The letter is looked up from the degrees as shown, so that number and letter fit together: -4.6
 * gives "355° N".
 */
function formatBearing(azimuthDeg: number, t: Translate): string {
  const degrees = wholeDegrees(azimuthDeg);
  return `${degrees}° ${t(`cardinals.${nearestCardinalKey(degrees) ?? "n"}`)}`;
}

function formatBearingA11y(azimuthDeg: number, t: Translate): string {
  const degrees = wholeDegrees(azimuthDeg);
  const direction = t(SPOKEN_DIRECTIONS[nearestCardinalKey(degrees) ?? "n"]);
  return t("a11y.compass.bearingDegreesDir", { degrees, direction });
}

const formatTime = (date: Date) => formatClock(date, getTimeLocale());

function formatRiseSetWithBearing(event: RiseSet, t: Translate): string {
  // An event without a date, such as a sun that stays up, has neither time nor bearing to tell,
  // and its kind alone picks the text.
  if (!("date" in event)) return t(`compass.${event.kind}`);
  const bearing = formatBearing(event.azimuthDeg, t);
  return t(`compass.${event.kind}AtBearing`, { time: formatTime(event.date), bearing });
}

function formatRiseSetWithBearingA11y(event: RiseSet, t: Translate): string {
  // Without a date the spoken text is the same as the one on the card, from the key without
  // "a11y".
  if (!("date" in event)) return t(`compass.${event.kind}`);
  const bearing = formatBearingA11y(event.azimuthDeg, t);
  return t(`a11y.compass.${event.kind}AtBearing`, { time: formatTime(event.date), bearing });
}

/**
 * The visible keys; the type of `key` below derives the spoken ones from them, so a wrong pair
 * doesn't compile.
 */
type HourKey = "compass.goldenRange" | "compass.blueRange";

/** Empty without such an hour; the spoken text has the same key under "a11y". */
function formatHourRange(
  window: DaylightWindow,
  key: HourKey | `a11y.${HourKey}`,
  t: Translate,
): string {
  if (window.kind === "none") return "";
  return t(key, { start: formatTime(window.start), end: formatTime(window.end) });
}

export function sunTexts({ now, latitude, longitude, sun }: Sky, t: Translate): CelestialTexts {
  const riseSet = getSunRiseSet(now, latitude, longitude);
  const golden = getGoldenHour(now, latitude, longitude);
  const blue = getBlueHour(now, latitude, longitude);
  const label = t("compass.sun");
  const lines = [
    formatBearing(sun.azimuthDeg, t),
    formatRiseSetWithBearing(riseSet, t),
    formatHourRange(golden, "compass.goldenRange", t),
    formatHourRange(blue, "compass.blueRange", t),
  ];
  // The same facts in the same order as `lines`, with the name in front, since the label is heard
  // without the card's heading.
  const spoken = [
    label,
    formatBearingA11y(sun.azimuthDeg, t),
    formatRiseSetWithBearingA11y(riseSet, t),
    formatHourRange(golden, "a11y.compass.goldenRange", t),
    formatHourRange(blue, "a11y.compass.blueRange", t),
  ];
  // Hours that don't occur are empty texts. They are dropped from both forms, so the card gets
  // shorter and the label has no gaps.
  return { label, lines: lines.filter(Boolean), a11yLabel: listed(spoken.filter(Boolean)) };
}

export function moonTexts({ now, latitude, longitude, moon }: Sky, t: Translate): CelestialTexts {
  const riseSet = getMoonRiseSet(now, latitude, longitude);
  const name = getMoonPhaseName(moon.phase);
  // Builds the key from the phase's name: "firstQuarter" would give "compass.phaseFirstQuarter".
  // The cast hides a missing text from the compiler, so a new phase needs its text added by hand.
  const phase = t(`compass.phase${name.charAt(0).toUpperCase()}${name.slice(1)}` as TextKey);
  // Rounded to whole percent, so 0.996 already reads as 100.
  const percent = Math.round(moon.illumination * 100);
  const label = t("compass.moon");
  return {
    label,
    lines: [
      formatBearing(moon.azimuthDeg, t),
      `${phase} · ${t("compass.litFraction", { percent })}`,
      formatRiseSetWithBearing(riseSet, t),
    ],
    a11yLabel: listed([
      label,
      formatBearingA11y(moon.azimuthDeg, t),
      phase,
      t("a11y.compass.litFraction", { percent }),
      formatRiseSetWithBearingA11y(riseSet, t),
    ]),
  };
}

interface WindInfo {
  bearingText: string;
  speedText: string;
  a11yLabel: string;
}

/** Unlike the bearings of sun and moon, the wind's is from the dial's north. */
export function windInfo(
  { windSpeedKph, windGustKph }: Wind,
  dialBearingDeg: number,
  system: UnitSystem,
  t: Translate,
): WindInfo {
  // Used on the card and in the label; gusts are added for the card only. Just null means that
  // gusts are unknown, so a gust of 0 would still be shown.
  const speed = formatWindSpeed(windSpeedKph, system, t);
  const speedText =
    windGustKph === null
      ? speed
      : t("compass.windGusting", { speed, gust: formatWindSpeed(windGustKph, system, t) });
  const bearing = formatBearing(dialBearingDeg, t);
  return {
    bearingText: t("compass.windFromLine", { bearing }),
    speedText,
    a11yLabel: listed([t("compass.wind"), t("a11y.compass.windFrom", { bearing, speed })]),
  };
}
