/*
 * Helpers for settings that step through choices, and for the one text that sums up both unit
 * settings. The tables map stored values to text keys, and their types make a missing value a
 * compile error.
 */
import { unitExample } from "@/geo/format";
import { resolveUnitSystem } from "@/geo/units";
import type { TextKey, Translate } from "@/i18n";
import type { StateFields } from "@/store/fields";
import type { HapticProfile } from "@/store/types";

/** The choice after the current one; the first one after a value that is not on offer. */
export function nextOf<Choice>(choices: readonly Choice[], current: unknown): Choice {
  // A missing value has index -1, so it leads to 0; the last of three leads to (2 + 1) % 3 = 0.
  // The list must not be empty, since the remainder by 0 gives no valid index.
  return choices[(choices.findIndex((choice) => choice === current) + 1) % choices.length]!;
}

export const HAPTIC_PROFILES = ["standard", "textured", "off"] as const;

export const HAPTIC_LABELS = {
  off: "settings.hapticOff",
  standard: "settings.hapticStandard",
  textured: "settings.hapticTextured",
} as const satisfies Record<HapticProfile, TextKey>;

/** The choices that distances and elevations have in common. */
export const UNIT_CHOICES = ["auto", "metric", "imperial"] as const;

const UNIT_WORDS = {
  auto: "settings.unitPrefAuto",
  metric: "settings.unitPrefMetric",
  imperial: "settings.unitPrefImperial",
  nautical: "settings.unitPrefNautical",
} as const satisfies Record<StateFields["unitSystem"], TextKey>;

export function unitsText(
  distance: StateFields["unitSystem"],
  elevation: StateFields["elevationUnitSystem"],
  t: Translate,
): string {
  // Different settings are both named, so nautical with metric gives "Mixed (Distance=Nautical,
  // Elevation=Metric)".
  if (distance !== elevation) {
    return t("settings.unitsMixed", {
      distance: t(UNIT_WORDS[distance]),
      elevation: t(UNIT_WORDS[elevation]),
    });
  }
  // From here on both settings are equal. Auto is resolved to an actual system first, so that the
  // text can show its units.
  if (distance === "auto") {
    return t("settings.unitsAuto", { units: unitExample(resolveUnitSystem("auto"), "distance") });
  }
  // Any equal pair other than auto and imperial gets the metric text.
  return t(distance === "imperial" ? "settings.unitsImperial" : "settings.unitsMetric");
}
