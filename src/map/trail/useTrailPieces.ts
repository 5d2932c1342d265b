import { useState } from "react";
import type { Trail } from "@/store/types";
import { type TrailPiece, trailPieces } from "./trailPieces";

const NONE: readonly TrailPiece[] = [];

/** Cached for each trail; of a growing one only the new end is computed. */
export function useTrailPieces(trail: Trail | null): readonly TrailPiece[] {
  const [made, setMade] = useState({ points: null as object | null, pieces: NONE });
  const points = trail?.points ?? null;
  if (made.points === points) return made.pieces;
  const pieces = trail ? trailPieces(trail, made.pieces) : NONE;
  setMade({ points, pieces });
  return pieces;
}
