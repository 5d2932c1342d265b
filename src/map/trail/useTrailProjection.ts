import { useMemo, useState } from "react";
import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";

/** The last match with its inputs. */
interface Matched {
  trail: object;
  point: LatLng;
  match: TrailMatch | null;
}

/**
 * The user's position on the trail. Continues from the match of the guidance, if there is one, so that
 * map and arrow agree where parts of the trail run side by side.
 */
export function useTrailProjection(
  points: readonly LatLng[],
  destination: TrailEnd | null,
  point: LatLng | null,
  accuracyM: number | null,
  guidanceMatch: TrailMatch | null,
): TrailProjection | null {
  const trail = useMemo(
    () => ({ pathIndex: buildPathIndex(points), destination: destination ?? "end" }),
    [points, destination],
  );
  const [last, setLast] = useState<Matched | null>(null);
  if (!point) return null;
  const known = last?.trail === trail ? last : null;
  if (known?.point === point) return known.match;
  const match = projectOntoTrail(points, trail.pathIndex, point, {
    destination: trail.destination,
    accuracyM,
    previous: guidanceMatch ?? known?.match ?? null,
  });
  setLast({ trail, point, match });
  return match;
}
