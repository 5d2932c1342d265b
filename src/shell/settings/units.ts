import { unitExample } from "@/geo/format";
import { resolveUnitSystem } from "@/geo/units";
import type { TextKey, Translate } from "@/i18n";
import type { AppStoreState } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { nextOf } from "@/ui/settings/settingRows";

/** The choices that distances and elevations have in common. */
const UNIT_CHOICES = ["auto", "metric", "imperial"] as const;

const UNIT_WORDS = {
  auto: "settings.unitPrefAuto",
  metric: "settings.unitPrefMetric",
  imperial: "settings.unitPrefImperial",
  nautical: "settings.unitPrefNautical",
} as const satisfies Record<StateFields["unitSystem"], TextKey>;

type Units = Pick<StateFields, "unitSystem" | "elevationUnitSystem">;

export function unitsText(
  { unitSystem: distance, elevationUnitSystem: elevation }: Units,
  t: Translate,
): string {
  if (distance !== elevation) {
    return t("settings.unitsMixed", {
      distance: t(UNIT_WORDS[distance]),
      elevation: t(UNIT_WORDS[elevation]),
    });
  }
  if (distance === "auto") {
    return t("settings.unitsAuto", { units: unitExample(resolveUnitSystem("auto"), "distance") });
  }
  return t(distance === "imperial" ? "settings.unitsImperial" : "settings.unitsMetric");
}

export function chooseNextUnits(state: AppStoreState): void {
  const next = nextOf(UNIT_CHOICES, state.unitSystem);
  state.setUnitSystem(next);
  state.setElevationUnitSystem(next);
}
