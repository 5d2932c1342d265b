/*
 * Builds the screen reader's sentence for a distance, with the side and the clock hour if a
 * direction is known.
 */
import type { DistanceParts } from "@/geo/format";
import type { Translate } from "@/i18n";
import type { Direction } from "@/navigate/guidance/direction";
import { spokenUnit } from "@/geo/spokenUnit";

/**
 * One whole sentence for each direction token, so that translations can order their words freely.
 */
const WITH_HOUR = {
  ahead: "a11y.navigate.distanceAheadClock",
  behind: "a11y.navigate.distanceBehindClock",
  left: "a11y.navigate.distanceLeftClock",
  right: "a11y.navigate.distanceRightClock",
} as const;

export function spokenDistance(
  { value, unit }: DistanceParts,
  direction: Direction | null,
  t: Translate,
): string {
  const values = { value, unit: spokenUnit(t, unit) };
  return direction
    ? t(WITH_HOUR[direction.token], { ...values, clock: direction.clockHour })
    : t("a11y.navigate.distanceNoDirection", values);
}
