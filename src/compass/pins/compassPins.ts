import { DEG_PER_RAD, distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";
import { angularDiff } from "./activePin";

/** More would crowd the dial; the nearest count. */
const MAX_DIAL_PINS = 20;
/** Nearer pins stand in the tray, since their bearing changes with every step. */
export const MIN_DIAL_DISTANCE_M = 60;
/** Members are shown down to a smaller distance, to be found in a crowd. */
const MIN_DIAL_DISTANCE_MEMBER_M = 20;
/** Chips this close to each other would overlap: they share one. */
const CLUSTER_ANGLE_DEG = 8;

const DEFAULT_PIN_ACCURACY_M = 20;
const DEFAULT_USER_ACCURACY_M = 12;

/** A pin, or a rally member in the shape of one. */
export interface CompassPlace
  extends LatLng, Pick<Pin, "id" | "name" | "category" | "photoUri" | "accuracy"> {
  member?: CompassMember;
}

export interface CompassMember {
  photo: string | null;
  icon: string;
  /** Their position is too old to be current. */
  isLastKnown: boolean;
}

export interface CompassPin {
  pin: CompassPlace;
  /** From true north. */
  bearing: number;
  distanceM: number;
  /** How far the pin may really lie beside its bearing. */
  sigmaDeg: number;
}

/** What lies in almost the same direction; the first is the nearest, of people if there are some. */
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

/** A member comes before the pins of its cluster. */
function clusterPins(pins: readonly CompassPin[]): PinCluster[] {
  const clusters: CompassPin[][] = [];
  for (const pin of pins) {
    const near = clusters.find(
      ([primary]) => angularDiff(primary!.bearing, pin.bearing) <= CLUSTER_ANGLE_DEG,
    );
    if (!near) clusters.push([pin]);
    else if (pin.pin.member && !near[0]!.pin.member) near.unshift(pin);
    else near.push(pin);
  }
  return clusters.map((members) => ({ pins: members }));
}

/** Where the pins go as seen from the user: onto the dial, or into the tray of near ones. */
export function placePins(
  pins: readonly CompassPlace[],
  user: Standpoint,
  rangeM: number | null,
): PlacedPins {
  const inRange = pins
    .map((pin) => ({ pin, distanceM: distanceBetween(user, pin) }))
    .filter(({ distanceM }) => rangeM === null || distanceM <= rangeM)
    .sort((a, b) => a.distanceM - b.distanceM);
  type InRange = (typeof inRange)[number];
  const isFar = ({ pin, distanceM }: InRange) =>
    distanceM >= (pin.member ? MIN_DIAL_DISTANCE_MEMBER_M : MIN_DIAL_DISTANCE_M);
  const place = ({ pin, distanceM }: InRange): CompassPin => ({
    pin,
    distanceM,
    bearing: getBearing(user.latitude, user.longitude, pin.latitude, pin.longitude),
    sigmaDeg: computeSigmaDeg(pin.accuracy, user.accuracyM, distanceM),
  });
  const dial = inRange.filter(isFar).slice(0, MAX_DIAL_PINS).map(place);
  const near = inRange.filter((item) => !isFar(item)).map(place);
  return { dial, near, clusters: clusterPins(dial) };
}
