/*
 * Turns the stored unit choices into texts for the settings. A stored choice can be "auto", so it
 * is resolved to a concrete system before example units are formatted. The subtitle compares the
 * two raw choices first, and the later branches can therefore rely on distance and elevation being
 * equal.
 */
import { temperatureExample, unitExample } from "@/geo/format";
import { resolveTemperatureUnit, resolveUnitSystem, speedUnitInfo } from "@/geo/units";
import type { TextKey, Translate } from "@/i18n";
import type { StateFields } from "@/store/fields";

export const UNIT_LABEL_KEY = {
  auto: "settings.unitPrefAuto",
  imperial: "settings.unitPrefImperial",
  metric: "settings.unitPrefMetric",
  nautical: "settings.unitPrefNautical",
} as const satisfies Record<StateFields["unitSystem"], TextKey>;

type Units = Pick<StateFields, "unitSystem" | "elevationUnitSystem">;

/** Subtitle of the units row: the systems for distance and elevation. */
export function unitsText(
  { unitSystem: distance, elevationUnitSystem: elevation }: Units,
  t: Translate,
): string {
  if (distance !== elevation) {
    // Both names are translated before they go into the sentence: nautical and metric give "Mixed
    // (Distance=Nautical, Elevation=Metric)" in English.
    return t("settings.unitsMixed", {
      distance: t(UNIT_LABEL_KEY[distance]),
      elevation: t(UNIT_LABEL_KEY[elevation]),
    });
  }
  if (distance === "auto") {
    // Shows the units that "auto" stands for at the moment, since the word alone wouldn't tell.
    return t("settings.unitsAuto", { units: unitExample(resolveUnitSystem("auto"), "distance") });
  }
  return t(distance === "imperial" ? "settings.unitsImperial" : "settings.unitsMetric");
}

/** Example units of the current choices. */
export const UNIT_EXAMPLES = {
  distance: ({ unitSystem }: StateFields) => unitExample(resolveUnitSystem(unitSystem), "distance"),
  elevation: ({ elevationUnitSystem }: StateFields) =>
    unitExample(resolveUnitSystem(elevationUnitSystem), "elevation"),
  // Speed uses the unit system of the distances.
  speed: ({ unitSystem, speedFormat }: StateFields, t: Translate) =>
    t(speedUnitInfo(resolveUnitSystem(unitSystem), speedFormat).unitKey),
  temperature: ({ temperatureUnit }: StateFields) =>
    temperatureExample(resolveTemperatureUnit(temperatureUnit)),
};
