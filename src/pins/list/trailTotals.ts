/*
 * Reduces a trail to distance, duration and steps, and adds these figures up over several trails,
 * where null means that a figure is missing.
 */
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { summarizeTrail } from "./distances";

export interface TrailFigures {
  distanceM: number;
  /** Null for a drawn trail. */
  durationMs: number | null;
  steps: number | null;
}

export function trailFigures(trail: Trail): TrailFigures {
  const { points, startedAt, endedAt, steps } = trail;
  return {
    distanceM: summarizeTrail(points).lengthM,
    durationMs: isDrawnTrail(trail) ? null : endedAt - startedAt,
    steps: steps || null,
  };
}

/**
 * Null counts as missing, not as zero: null and 5 give 5, 3 and null give 3, and two nulls stay
 * null.
 */
const plus = (a: number | null, b: number | null) => (a === null ? b : a + (b ?? 0));

/** Totals of at least two trails, else null. */
export function trailTotals(trails: readonly Trail[]): TrailFigures | null {
  if (trails.length < 2) return null;
  return trails.map(trailFigures).reduce((sum, figures) => ({
    distanceM: sum.distanceM + figures.distanceM,
    durationMs: plus(sum.durationMs, figures.durationMs),
    steps: plus(sum.steps, figures.steps),
  }));
}
