/** Strength of the glitch, 0 to 1. */
export const GLITCH_POWER = 0.7;
export const GLITCH_CYCLE_MS = 850;

const SPLIT_PX = 13;
const GHOST_OPACITY = 0.85;
/** Periods of the shimmer per glitch cycle. */
const SHIMMER_FREQ = 6;
/** How often per cycle the ghosts jump to a new direction. */
const PUSHES_PER_CYCLE = 12;
const ANGLE_JITTER_RAD = (15 * Math.PI) / 180;
/** Opposite directions in which the ghosts move away from the arrow. */
const CYAN_BASE_RAD = (153 * Math.PI) / 180;
const RED_BASE_RAD = (-27 * Math.PI) / 180;
const TWO_PI = 2 * Math.PI;

/** A coloured copy of the arrow. */
export interface Ghost {
  color: string;
  /** Clockwise from the right of the unrotated arrow. */
  baseRad: number;
  /** Added to the random seed, so that the two ghosts jitter independently. */
  seed: number;
}

export const CYAN_GHOST: Ghost = {
  color: "rgb(64, 220, 230)",
  baseRad: CYAN_BASE_RAD,
  seed: 0,
};
export const RED_GHOST: Ghost = {
  color: "rgb(255, 48, 72)",
  baseRad: RED_BASE_RAD,
  seed: 9973,
};

/** A pseudo-random number from 0 to 1, always the same for the same seed. */
function hash01(n: number): number {
  "worklet";
  const x = Math.sin(n * 127.1) * 43758.5453;
  return x - Math.floor(x);
}

/** Offset and opacity of a ghost. */
export function ghostAt(
  { baseRad, seed }: Ghost,
  phase: number,
  cycle: number,
  intensity: number,
  power: number,
): { x: number; y: number; opacity: number } {
  "worklet";
  const envelope = 0.5 - 0.5 * Math.cos(TWO_PI * phase);
  const shimmer = Math.abs(Math.sin(TWO_PI * phase * SHIMMER_FREQ));
  const distancePx = SPLIT_PX * intensity * power * (0.5 * envelope + 0.5 * shimmer);
  const push = cycle * PUSHES_PER_CYCLE + Math.floor(phase * PUSHES_PER_CYCLE);
  const angleRad = baseRad + (2 * hash01(push + seed) - 1) * ANGLE_JITTER_RAD;
  return {
    x: Math.cos(angleRad) * distancePx,
    y: Math.sin(angleRad) * distancePx,
    opacity: GHOST_OPACITY * intensity * power,
  };
}
