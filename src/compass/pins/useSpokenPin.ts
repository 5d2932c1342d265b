/*
 * Builds the sentence parts for a pin: its name, its distance and its direction on the dial, as
 * degrees and as a compass point.
 */
import { type CardinalKey, nearestCardinalKey, normalizeDeg } from "@/geo/bearings";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { useUnits } from "@/ui/useUnits";
import type { CompassPin } from "./compassPins";
import { useDialBearing } from "./useActivePin";

/** Whole degrees, 0 to 359. */
export function wholeDeg(deg: number): number {
  // 359.6 rounds to 360, which the remainder turns into 0.
  return Math.round(normalizeDeg(deg)) % 360;
}

/** A pin with its distance and direction, in words. */
export function useSpokenPin(): (pin: CompassPin) => string {
  const t = useT();
  const units = useUnits();
  const toDialBearing = useDialBearing();
  return ({ pin, distance, bearing }) => {
    // The compass point is taken from the rounded degrees, so that the two spoken values agree.
    const degrees = wholeDeg(toDialBearing(bearing));
    const point = nearestCardinalKey(degrees)!.toUpperCase() as Uppercase<CardinalKey>;
    const direction = t(`a11y.compass.dir${point}`);
    const way = t("a11y.compass.bearingDegreesDir", { degrees, direction });
    return listed([pin.name, units.distance(distance), way]);
  };
}
