import { useMemo, useState } from "react";
import { type GuidingTrail, matchTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";

interface Question {
  trail: GuidingTrail;
  point: LatLng;
}

/**
 * The user's position on the trail, from the same matcher as the arrow and starting with its match, so
 * that both agree where legs lie side by side.
 */
export function useTrailSpot(
  points: readonly LatLng[],
  destination: TrailEnd | null,
  point: LatLng | null,
  accuracyM: number | null,
  guided: TrailMatch | null,
): TrailProjection | null {
  const trail = useMemo(
    () =>
      points.length >= 2
        ? { points, pathIndex: buildPathIndex(points), destination: destination ?? "end" }
        : null,
    [points, destination],
  );
  const [answered, setAnswered] = useState<{ question: Question; match: TrailMatch | null }>();
  if (!trail || !point) return null;
  const { question, match: before = null } = answered ?? {};
  if (question?.trail === trail && question.point === point) return before;
  const known = guided ?? (question?.trail === trail ? before : null);
  const match = matchTrail(trail, point, accuracyM, known);
  setAnswered({ question: { trail, point }, match });
  return match;
}
