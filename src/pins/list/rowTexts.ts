import type { UnitFormats } from "@/geo/unitFormats";
import type { Translate } from "@/i18n";
import { formatTimeRemaining } from "@/i18n/relativeTime";
import type { Pin, TrashedPin } from "@/store/types";
import { hasNotes } from "@/pins/noteLinks";
import { type RowDistances, spokenStat, type TrailSummary } from "./distances";

/** How long before its end a countdown begins to pulse. */
const PULSE_TEMPORARY_MS = 43_200_000;
const PULSE_TRASHED_MS = 86_400_000;

export interface Countdown {
  label: string;
  pulsing: boolean;
}

/** When the pin goes by itself; null for one that stays. */
export function goesAt(pin: Pin | TrashedPin, trashRetentionMs: number | null): number | null {
  if (trashRetentionMs === null) return pin.expiresAt ?? null;
  return "deletedAt" in pin && pin.deletedAt != null ? pin.deletedAt + trashRetentionMs : null;
}

export function countdown(end: number, now: number, trashed: boolean, t: Translate): Countdown {
  return {
    label: formatTimeRemaining(end, now, t),
    pulsing: end - now < (trashed ? PULSE_TRASHED_MS : PULSE_TEMPORARY_MS),
  };
}

interface Spoken {
  pin: Pin | TrashedPin;
  trashed: boolean;
  distances: RowDistances | null;
  trail?: TrailSummary;
  units: UnitFormats;
}

/** The whole row as a screen reader says it. */
export function rowLabel({ pin, trashed, distances, trail, units }: Spoken, t: Translate): string {
  const { name, notes, unseen } = pin;
  const distance = distances ? spokenStat(distances.pin) : t("home.noGps");
  let label: string;
  if (trashed) {
    label = t("a11y.home.pinTrashed", { name, distance });
  } else if (trail && distances?.start && distances.end) {
    label = t("a11y.home.pinWithTrailEnds", {
      name,
      length: units.distance(trail.lengthM),
      start: spokenStat(distances.start),
      end: spokenStat(distances.end),
    });
  } else {
    label = t(trail ? "a11y.home.pinWithTrail" : "a11y.home.pin", { name, distance });
  }
  if (hasNotes(notes)) label = t("a11y.home.pinWithNotes", { label });
  return unseen && !trashed ? t("a11y.home.pinNew", { label }) : label;
}
