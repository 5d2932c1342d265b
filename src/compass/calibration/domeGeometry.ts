import { angularDiff } from "@/geo/bearings";
import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import { quaternionToHeading } from "@/sensors/heading";

/**
 * A dome of dots seen from above, one for each orientation of the phone. The innermost ring is for a
 * phone that lies flat, the outermost for an upright one.
 */
export const DOME_SIZE = 284;
const CENTER = DOME_SIZE / 2;
const R_INNER = 42;
const R_MAX = 126;

/** Largest turn between two samples that lights dots: fast turns don't help the sensor. */
const MAX_STEP_DEG = 4;
const ELEV_TOL_DEG = 16;
const AZ_TOL_DEG = 16;

export interface Pointing {
  /** Angle of the screen's normal above the horizon: 90 lying flat with the screen up, 0 upright. */
  tiltDeg: number;
  /** From magnetic north. */
  headingDeg: number;
}

/** `offset` shifts the dots of a ring, as a share of the distance between two dots. */
const RINGS = [
  { tiltDeg: 90, count: 10, offset: 0 },
  { tiltDeg: 60, count: 12, offset: 0.5 },
  { tiltDeg: 32, count: 14, offset: 0 },
  { tiltDeg: 8, count: 16, offset: 0.5 },
];

function ringRadius(tiltDeg: number): number {
  "worklet";
  const fromUpright = Math.min(90, Math.max(0, tiltDeg)) / 90;
  return R_INNER + (R_MAX - R_INNER) * (1 - fromUpright);
}

export const RING_RADII = RINGS.map(({ tiltDeg }) => ringRadius(tiltDeg));

/** Position of an orientation in the drawing. */
export function domePoint({ tiltDeg, headingDeg }: Pointing): { x: number; y: number } {
  "worklet";
  const radius = ringRadius(tiltDeg);
  const heading = headingDeg * RAD_PER_DEG;
  return { x: CENTER + radius * Math.sin(heading), y: CENTER - radius * Math.cos(heading) };
}

/** Headings of all dots: from the innermost ring outward, each ring clockwise from north. */
export const CELL_HEADING = RINGS.flatMap(({ count, offset }) =>
  Array.from({ length: count }, (_, index) => ((index + offset) / count) * 360),
);
/** Tilts of all dots, in the same order. */
export const CELL_RING_ELEV = RINGS.flatMap(({ tiltDeg, count }) =>
  Array<number>(count).fill(tiltDeg),
);
export const CELL_COUNT = CELL_HEADING.length;

/** The dots as drawn. */
export const CELLS = CELL_HEADING.map((headingDeg, cell) =>
  domePoint({ tiltDeg: CELL_RING_ELEV[cell]!, headingDeg }),
);

/** The orientation for a rotation vector. The heading is the dial's, which is stable for upright phones, too. */
export function pointingOf(qx: number, qy: number, qz: number, qw: number): Pointing {
  const up = Math.max(-1, Math.min(1, 1 - 2 * (qx * qx + qy * qy)));
  return {
    tiltDeg: Math.asin(up) * DEG_PER_RAD,
    headingDeg: quaternionToHeading(qx, qy, qz, qw),
  };
}

export function isSlow(before: Pointing, now: Pointing): boolean {
  const tilted = Math.abs(now.tiltDeg - before.tiltDeg);
  return Math.max(tilted, angularDiff(before.headingDeg, now.headingDeg)) <= MAX_STEP_DEG;
}

/** Index of the dot that the phone points at: the nearest, or the first of several. Null if none is near. */
export function cellAt(pointing: Pointing): number | null {
  let nearest: number | null = null;
  let smallest = Infinity;
  for (let cell = 0; cell < CELL_COUNT; cell++) {
    const tilted = Math.abs(pointing.tiltDeg - CELL_RING_ELEV[cell]!);
    const turned = angularDiff(pointing.headingDeg, CELL_HEADING[cell]!);
    if (tilted > ELEV_TOL_DEG || turned > AZ_TOL_DEG || tilted + turned >= smallest) continue;
    nearest = cell;
    smallest = tilted + turned;
  }
  return nearest;
}
