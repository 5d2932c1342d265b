import { useState } from "react";
import type { Trail } from "@/store/types";
import { trailCurve, trailFeatures, type TrailPiece } from "./trailFeatures";

const NONE: readonly TrailPiece[] = [];

/** The lines of a trail; while it grows, only the new end is computed. */
export function useTrailPieces(trail: Trail | null): readonly TrailPiece[] {
  const [cached, setCached] = useState({ points: null as object | null, pieces: NONE });
  const points = trail?.points ?? null;
  if (cached.points === points) return cached.pieces;
  const pieces = trail
    ? trailFeatures(trail.points, trail.intervalM, trailCurve(trail), cached.pieces)
    : NONE;
  setCached({ points, pieces });
  return pieces;
}
