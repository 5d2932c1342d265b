import { useState } from "react";
import type { LatLng } from "@/geo/types";

export interface DrawnTrail {
  /** In the order they were laid down; null before the first. */
  points: readonly LatLng[] | null;
  start: () => void;
  /** Goes on with one that was laid down before. */
  resume: (points: readonly LatLng[]) => void;
  add: () => void;
  /** The first stays: the new pin will stand there. */
  removeLast: () => void;
  clear: () => void;
}

/** A trail that is laid down point by point, each under the crosshair. */
export function useDrawnTrail(readCenter: () => LatLng): DrawnTrail {
  const [points, setPoints] = useState<readonly LatLng[] | null>(null);
  return {
    points,
    start: () => setPoints([readCenter()]),
    resume: setPoints,
    add() {
      const next = readCenter();
      setPoints((now) => now && [...now, next]);
    },
    removeLast: () => setPoints((now) => (now && now.length > 1 ? now.slice(0, -1) : now)),
    clear: () => setPoints(null),
  };
}
