/*
 * Derives from the progress of the location search whether a pin can be saved, and the visible and
 * spoken labels that go with it. A pasted or seeded position is enough by itself; a measured one
 * also needs the search to have ended or its demands to be relaxed. The result is computed from
 * the inputs alone, so it has to be computed again when one of them changes.
 */
import type { UnitSystem } from "@/geo/types";
import { FT_PER_M } from "@/geo/units";
import type { Translate } from "@/i18n";
import { LOW_ACCURACY_THRESHOLD_M } from "@/location/averagedFix";

export interface SaveInputs {
  /** The position was pasted or seeded. */
  fixedPosition: boolean;
  hasTrail: boolean;
  hasPosition: boolean;
  /** The app gets no position; one can only be pasted. */
  denied: boolean;
  acquiring: boolean;
  /**
   * Lets a measured position be saved while the search still runs. Without a position it changes
   * nothing.
   */
  relaxed: boolean;
  accuracyM: number | null;
  unitSystem: UnitSystem;
}

export interface SaveState {
  enabled: boolean;
  /** Disabled only until there is a good position. */
  isWaiting: boolean;
  label: string;
  spokenLabel: string;
}

/**
 * Feet are rounded to steps of 5, metres to whole ones: 7 m is shown as ±25 ft or ±7 m.
 */
function accuracyText(accuracyM: number, system: UnitSystem, t: Translate): string {
  if (system === "imperial") {
    return `±${Math.round((accuracyM * FT_PER_M) / 5) * 5} ${t("units.ft")}`;
  }
  return `±${Math.round(accuracyM)} ${t("units.m")}`;
}

/**
 * Unlike the visible text, this rounds feet to whole ones, so 7 m is spoken as 23 feet.
 */
function spokenAccuracy(accuracyM: number, system: UnitSystem, t: Translate): string {
  return system === "imperial"
    ? `${Math.round(accuracyM * FT_PER_M)} ${t("a11y.units.ft")}`
    : `${Math.round(accuracyM)} ${t("a11y.units.m")}`;
}

/** State and label of the save button. */
export function saveState(inputs: SaveInputs, t: Translate): SaveState {
  const { fixedPosition, hasPosition, accuracyM, unitSystem } = inputs;
  const positioned = fixedPosition || hasPosition;
  const enabled = positioned && (fixedPosition || !inputs.acquiring || inputs.relaxed);
  const say = (label: string, isWaiting = false) => ({
    enabled,
    isWaiting,
    label,
    spokenLabel: label,
  });
  if (!enabled) {
    // Comes before the waiting texts: with the location denied there is nothing to wait for, so
    // isWaiting stays false and no spinner appears.
    if (inputs.denied) return say(t("home.saveLocation"));
    const text = t(positioned ? "home.gettingFix" : "home.acquiringLocation");
    const accuracy = accuracyM === null ? "" : ` · ${accuracyText(accuracyM, unitSystem, t)}`;
    return say(text + accuracy, true);
  }
  // An accuracy exactly at the threshold isn't poor yet. With a trail the result has no effect on
  // the label.
  const isPoor = !fixedPosition && accuracyM !== null && accuracyM > LOW_ACCURACY_THRESHOLD_M;
  const state = say(
    inputs.hasTrail
      ? t("home.saveTrail")
      : t(isPoor ? "home.saveLocationLowAccuracy" : "home.saveLocation"),
  );
  // The accuracy of a fixed position isn't spoken, even if one is passed in.
  if (fixedPosition || accuracyM === null) return state;
  const accuracy = spokenAccuracy(accuracyM, unitSystem, t);
  return { ...state, spokenLabel: t("a11y.pin.saveWithAccuracy", { accuracy }) };
}
