import { useEffect, useState } from "react";
import { isCoarse } from "@/geo/accuracy";
import type { LatLng } from "@/geo/types";
import { quantizeDeg } from "@/location/displayedLocation";
import { accuracyNowM } from "@/location/positionAge";
import { shownLocation } from "@/location/shownLocation";
import { onFollowTick } from "./clock";

const COARSE_STEP_M = 10;

export interface MapPosition {
  userLocation: LatLng | null;
  /** Accuracy of the fix, which grows with its age. */
  userAccuracyM: number | null;
}

/** Rounded, so that the growing accuracy of an old fix rarely redraws the map. */
function roundedAccuracyM(accuracyM: number | null): number | null {
  if (accuracyM === null) return null;
  const stepM = isCoarse(accuracyM) ? COARSE_STEP_M : 1;
  return Math.round(accuracyM / stepM) * stepM;
}

/** The current position; the same record until a visible change. */
function nextPosition(before: MapPosition): MapPosition {
  const fix = shownLocation();
  if (!fix) return before.userLocation ? { userLocation: null, userAccuracyM: null } : before;
  const latitude = quantizeDeg(fix.latitude);
  const longitude = quantizeDeg(fix.longitude);
  const userAccuracyM = roundedAccuracyM(accuracyNowM(fix));
  const isSamePlace =
    before.userLocation?.latitude === latitude && before.userLocation.longitude === longitude;
  if (isSamePlace && before.userAccuracyM === userAccuracyM) return before;
  return {
    userLocation: isSamePlace ? before.userLocation : { latitude, longitude },
    userAccuracyM,
  };
}

function followPosition(update: (next: (before: MapPosition) => MapPosition) => void): () => void {
  update(nextPosition);
  return onFollowTick(() => update(nextPosition));
}

/** The user's position for a map, updated on the follow tick; unchanged while inactive. */
export function useMapPosition(active = true): MapPosition {
  const [position, setPosition] = useState(() =>
    nextPosition({ userLocation: null, userAccuracyM: null }),
  );
  // Updates at once, since a map that opens frames the first position it gets.
  const [wasActive, setWasActive] = useState(active);
  if (active !== wasActive) {
    setWasActive(active);
    if (active) setPosition(nextPosition);
  }
  useEffect(() => (active ? followPosition(setPosition) : undefined), [active]);
  return position;
}
