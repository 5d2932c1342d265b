import { type CompassPin, MIN_DIAL_DISTANCE_M } from "./compassPins";

const SOFTEN_START_DEG = 15;
const SOFTEN_SPAN_DEG = 15;
/** Pins this many times as far away as the nearest one have the lowest opacity. */
const PROXIMITY_FADE_RATIO = 400 / 3;
const PIN_MAX_OPACITY = 1;
const PROXIMITY_FADE_DEPTH = 0.8;
const SOFT_PIN_OPACITY = 0.5;
const SOFT_HALO_OPACITY = 0.28;

/** A narrower arc would be hidden by its chip. */
export const UNCERTAINTY_ARC_MIN_SIGMA_DEG = 2;
const ARC_RAMP_DEG = 4;
const ARC_OPACITY = 0.28;
const SOFT_ARC_OPACITY = 0.35;

const clampToUnit = (value: number) => Math.min(1, Math.max(0, value));

/** 0 for a precise bearing, 1 for a very uncertain one. */
function softenFactor(sigmaDeg: number): number {
  return clampToUnit((sigmaDeg - SOFTEN_START_DEG) / SOFTEN_SPAN_DEG);
}

/** Distance on a logarithmic scale: 0 at the nearest pin, 1 from `PROXIMITY_FADE_RATIO` on. */
function distanceProgress(distance: number, reference: number): number {
  return clampToUnit(Math.log(distance / reference) / Math.log(PROXIMITY_FADE_RATIO));
}

/** Opacities of a pin's marker; `nearestM` is the distance of the nearest pin on the dial. */
export function markerLook({ distance, sigmaDeg, opacityScale }: CompassPin, nearestM: number) {
  const reference = Math.max(MIN_DIAL_DISTANCE_M, nearestM);
  const opacity = PIN_MAX_OPACITY - PROXIMITY_FADE_DEPTH * distanceProgress(distance, reference);
  const soft = softenFactor(sigmaDeg);
  return {
    proximityOpacity: (opacity + soft * (SOFT_PIN_OPACITY - opacity)) * opacityScale,
    staticHaloOpacity: SOFT_HALO_OPACITY * soft,
  };
}

export function uncertaintyArcOpacity(sigmaDeg: number): number {
  const ramp = clampToUnit((sigmaDeg - UNCERTAINTY_ARC_MIN_SIGMA_DEG) / ARC_RAMP_DEG);
  return (ARC_OPACITY + softenFactor(sigmaDeg) * SOFT_ARC_OPACITY) * ramp;
}
