/*
 * Turns a pin and its trail figures into words: the accessibility label of a row, and the
 * countdown of a pin that will be deleted. `expiryOf` gives the end time that `countdown` takes,
 * and its null has to be handled in between. `trailDetails` prepares extra phrases, which
 * `rowLabel` accepts as `details` and joins to the base label.
 */
import { formatDurationSeconds } from "@/geo/format";
import type { UnitFormats } from "@/geo/unitFormats";
import type { Translate } from "@/i18n";
import { listed } from "@/i18n/listed";
import { formatTimeRemaining } from "@/i18n/relativeTime";
import { hasNotes } from "@/pins/noteLinks";
import { isLandmark } from "@/rules/guessTargets";
import type { Pin, TrashedPin } from "@/store/types";
import { routeDifficulty } from "@/trails/elevation/routeDifficulty";
import { type RowDistances, spokenStat } from "./distances";
import type { ListedPin } from "./listItems";
import type { TrailMaps } from "./trailMaps";

/** Remaining time at which the countdown begins to pulse. */
const PULSE_TEMPORARY_MS = 43_200_000;
/**
 * 24 hours, twice the limit for temporary pins.
 */
const PULSE_TRASHED_MS = 86_400_000;

export interface Countdown {
  label: string;
  pulsing: boolean;
}

/** Time at which the pin is deleted automatically, or null. */
export function expiryOf(
  pin: Pin | TrashedPin,
  trashed: boolean,
  trashRetentionMs?: number,
): number | null {
  // `expiresAt` matters only outside the trash; a trashed pin goes by its deletion time.
  if (!trashed) return pin.expiresAt ?? null;
  // The loose comparison catches both null and undefined. Without it a missing time would turn the
  // sum below into NaN or a date near 1970.
  if (trashRetentionMs === undefined || !("deletedAt" in pin) || pin.deletedAt == null) return null;
  return pin.deletedAt + trashRetentionMs;
}

/**
 * The limit itself is excluded: a temporary pin with exactly 12 hours left doesn't pulse yet. Once
 * `end` has passed, the difference is negative and it goes on pulsing.
 */
export function countdown(end: number, now: number, trashed: boolean, t: Translate): Countdown {
  return {
    label: formatTimeRemaining(end, now, t),
    pulsing: end - now < (trashed ? PULSE_TRASHED_MS : PULSE_TEMPORARY_MS),
  };
}

interface Spoken {
  pin: ListedPin;
  trashed: boolean;
  distances: RowDistances | null;
  /**
   * Kept apart from the length, since a trail is also mentioned when its length or the distances
   * to its ends are unknown.
   */
  hasTrail: boolean;
  trailLengthM?: number;
  units: UnitFormats;
  /** Further texts about the trail. */
  details?: readonly string[];
}

/** Spoken figures of a tall row. */
export function trailDetails(
  pinId: string,
  { trailDurationByPin, trailStepsByPin, trailElevationByPin }: TrailMaps,
  units: UnitFormats,
  t: Translate,
): string[] {
  const durationMs = trailDurationByPin?.get(pinId);
  const steps = trailStepsByPin?.get(pinId);
  const elevation = trailElevationByPin?.get(pinId);
  const details: string[] = [];
  // Zero is spoken too; only a missing entry is skipped.
  if (durationMs !== undefined) details.push(formatDurationSeconds(durationMs / 1000, t));
  if (steps !== undefined) details.push(t("trail.steps.a11yCount", { count: steps }));
  // Gain, loss and difficulty all need the terrain, so without it the details end with duration
  // and steps.
  if (elevation?.kind !== "chart" || !elevation.terrain) return details;
  const { gainM, lossM } = elevation.terrain;
  const [gain, loss] = [units.elevation(gainM), units.elevation(lossM)];
  details.push(t("trail.elevation.a11yGainLoss", { gain, loss }));
  const level = routeDifficulty("walking", gainM, elevation.profile.lengthM);
  // The level can be missing, and then no difficulty is spoken.
  if (level) {
    details.push(t("directions.difficultyA11y", { level: t(`directions.difficulty.${level}`) }));
  }
  return details;
}

/** Accessibility label of a row. */
export function rowLabel(
  { pin, trashed, distances, hasTrail, trailLengthM, units, details = [] }: Spoken,
  t: Translate,
): string {
  const { name, notes, unseen } = pin;
  const distance = distances
    ? spokenStat(distances.pin.value, distances.pin.unit)
    : t("home.noGps");
  let label: string;
  // The order decides: a landmark gets its region and no distance, and a trashed pin gets the
  // plain distance even if the ends of its trail are known. The form with both ends needs the
  // length and both distances.
  if (isLandmark(pin)) {
    label = t("a11y.home.landmark", { name, region: pin.region });
  } else if (trashed) {
    label = t("a11y.home.pinTrashed", { name, distance });
  } else if (trailLengthM !== undefined && distances?.start && distances.end) {
    label = t("a11y.home.pinWithTrailEnds", {
      name,
      length: units.distance(trailLengthM),
      start: spokenStat(distances.start.value, distances.start.unit),
      end: spokenStat(distances.end.value, distances.end.unit),
    });
  } else {
    label = t(hasTrail ? "a11y.home.pinWithTrail" : "a11y.home.pin", { name, distance });
  }
  // Details are joined first and the result is then wrapped, so notes and "New" refer to the whole
  // text, as in "New, Hut, 1.1 km, has notes".
  label = listed([label, ...details]);
  if (hasNotes(notes)) label = t("a11y.home.pinWithNotes", { label });
  return unseen && !trashed ? t("a11y.home.pinNew", { label }) : label;
}
