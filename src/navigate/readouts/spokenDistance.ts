import type { Translate } from "@/i18n";
import type { DistanceReadoutUpdate } from "@/navigate/guidance/guidanceState";
import { spokenUnit } from "./spokenUnit";

const WITH_HOUR = {
  ahead: "a11y.navigate.distanceAheadClock",
  behind: "a11y.navigate.distanceBehindClock",
  left: "a11y.navigate.distanceLeftClock",
  right: "a11y.navigate.distanceRightClock",
} as const;

/** Empty until there is a distance. */
export function spokenDistance(
  { distValue, distUnit, directionLabel, clockHour }: DistanceReadoutUpdate,
  t: Translate,
): string {
  if (!distUnit) return "";
  const values = { value: distValue, unit: spokenUnit(t, distUnit) };
  return directionLabel
    ? t(WITH_HOUR[directionLabel], { ...values, clock: clockHour })
    : t("a11y.navigate.distanceNoDirection", values);
}
