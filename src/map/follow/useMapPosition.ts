import { useEffect, useState } from "react";
import type { LatLng } from "@/geo/types";
import { quantizeDeg } from "@/location/displayedLocation";
import { shownLocation } from "@/location/shownLocation";
import { accuracyNowM } from "@/location/positionAge";
import { onFollowTick } from "./clock";

const WIDE_M = 50;
const WIDE_STEP_M = 10;

export interface MapPosition {
  userLocation: LatLng | null;
  /** How far off they may be by now. */
  userAccuracyM: number | null;
}

/** Without a signal it grows all the time: a wide ring does so in steps. */
function shownAccuracyM(accuracyM: number | null): number | null {
  if (accuracyM === null) return null;
  const stepM = accuracyM < WIDE_M ? 1 : WIDE_STEP_M;
  return Math.round(accuracyM / stepM) * stepM;
}

/** The record before, until a person could see the difference. */
function nextPosition(before: MapPosition): MapPosition {
  const fix = shownLocation();
  if (!fix) return before.userLocation ? { userLocation: null, userAccuracyM: null } : before;
  const latitude = quantizeDeg(fix.latitude);
  const longitude = quantizeDeg(fix.longitude);
  const userAccuracyM = shownAccuracyM(accuracyNowM(fix));
  const stays =
    before.userLocation?.latitude === latitude && before.userLocation.longitude === longitude;
  if (stays && before.userAccuracyM === userAccuracyM) return before;
  return { userLocation: stays ? before.userLocation : { latitude, longitude }, userAccuracyM };
}

function followPosition(show: (next: (before: MapPosition) => MapPosition) => void): () => void {
  show(nextPosition);
  return onFollowTick(() => show(nextPosition));
}

/** The position for a map: in steps, on the clock of the map, and still while nobody looks. */
export function useMapPosition(active = true): MapPosition {
  const [position, setPosition] = useState(() =>
    nextPosition({ userLocation: null, userAccuracyM: null }),
  );
  // A map that opens now frames the first place it is given.
  const [wasActive, setWasActive] = useState(active);
  if (active !== wasActive) {
    setWasActive(active);
    if (active) setPosition(nextPosition);
  }
  useEffect(() => (active ? followPosition(setPosition) : undefined), [active]);
  return position;
}
