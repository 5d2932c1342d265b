import { DEG_PER_RAD, distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";
import { angularDiff } from "./angularDiff";

/** More would crowd the dial; the nearest count. */
const MAX_DIAL_PINS = 20;
/** Nearer than this, the way to a pin turns with every step: it stands in the tray instead. */
export const MIN_DIAL_DISTANCE_M = 60;
/** Chips this close to each other would overlap: they share one. */
const CLUSTER_ANGLE_DEG = 8;

const DEFAULT_PIN_ACCURACY_M = 20;
const DEFAULT_USER_ACCURACY_M = 12;

export interface CompassPin {
  pin: Pin;
  /** From true north. */
  bearing: number;
  distanceM: number;
  /** How far the pin may really lie beside its bearing. */
  sigmaDeg: number;
}

/** Pins that lie in almost the same direction; the first is the nearest and stands for them all. */
export interface PinCluster {
  pins: readonly CompassPin[];
}

export interface PlacedPins {
  /** The nearest first, as in `near`. */
  dial: readonly CompassPin[];
  near: readonly CompassPin[];
  clusters: readonly PinCluster[];
}

interface Standpoint extends LatLng {
  accuracyM: number | null;
}

export function computeSigmaDeg(
  pinAccuracyM: number | null | undefined,
  userAccuracyM: number | null | undefined,
  distanceM: number,
): number {
  const errorM = Math.hypot(
    pinAccuracyM ?? DEFAULT_PIN_ACCURACY_M,
    userAccuracyM ?? DEFAULT_USER_ACCURACY_M,
  );
  return Math.atan2(errorM, distanceM) * DEG_PER_RAD;
}

function clusterPins(pins: readonly CompassPin[]): PinCluster[] {
  const clusters: CompassPin[][] = [];
  for (const pin of pins) {
    const near = clusters.find(
      ([primary]) => angularDiff(primary!.bearing, pin.bearing) <= CLUSTER_ANGLE_DEG,
    );
    if (near) near.push(pin);
    else clusters.push([pin]);
  }
  return clusters.map((members) => ({ pins: members }));
}

/** Where the pins go as seen from the user: onto the dial, or into the tray of near ones. */
export function placePins(
  pins: readonly Pin[],
  user: Standpoint,
  rangeM: number | null,
): PlacedPins {
  const inRange = pins
    .map((pin) => ({ pin, distanceM: distanceBetween(user, pin) }))
    .filter(({ distanceM }) => rangeM === null || distanceM <= rangeM)
    .sort((a, b) => a.distanceM - b.distanceM);
  const firstFar = inRange.findIndex(({ distanceM }) => distanceM >= MIN_DIAL_DISTANCE_M);
  const nearCount = firstFar < 0 ? inRange.length : firstFar;
  const place = ({ pin, distanceM }: (typeof inRange)[number]): CompassPin => ({
    pin,
    distanceM,
    bearing: getBearing(user.latitude, user.longitude, pin.latitude, pin.longitude),
    sigmaDeg: computeSigmaDeg(pin.accuracy, user.accuracyM, distanceM),
  });
  const dial = inRange.slice(nearCount, nearCount + MAX_DIAL_PINS).map(place);
  return { dial, near: inRange.slice(0, nearCount).map(place), clusters: clusterPins(dial) };
}
