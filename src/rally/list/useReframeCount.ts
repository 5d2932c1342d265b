import { useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

const REFRAME_M = 50;

/** Counts the moves that are worth another view of the map; smaller ones leave it alone. */
export function useReframeCount(place: LatLng | null): number {
  const [framed, setFramed] = useState({ place, count: 0 });
  if (place && !framed.place) setFramed({ place, count: framed.count });
  if (place && framed.place && distanceBetween(place, framed.place) >= REFRAME_M) {
    setFramed({ place, count: framed.count + 1 });
  }
  return framed.count;
}
