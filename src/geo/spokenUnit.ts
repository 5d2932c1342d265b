import type { Translate } from "@/i18n";
import { NAUTICAL_MILE_ABBREV } from "./units";

const SPOKEN = ["ft", "m", "mi", "km", "min", "hr", "fts", "mps", "mph", "kmh"] as const;

/** The full name of a unit for screen readers; unknown units stay as they are. */
export function spokenUnit(t: Translate, unitText: string): string {
  if (unitText === NAUTICAL_MILE_ABBREV) return t("a11y.units.nm");
  const unit = SPOKEN.findLast((name) => t(`units.${name}`) === unitText);
  return unit ? t(`a11y.units.${unit}`) : unitText;
}
