import { angularDiff } from "@/geo/bearings";
import { DEG_PER_RAD, distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";

/** Maximum number of pins on the dial; the nearest are shown. */
const MAX_DIAL_PINS = 20;
/** Nearer pins stand in the tray, since their bearing changes with every step. */
export const MIN_DIAL_DISTANCE_M = 60;
/** Members are shown down to a smaller distance, to be found in a crowd. */
const MIN_DIAL_DISTANCE_MEMBER_M = 20;
/** Chips this close to each other would overlap: they share one. */
const CLUSTER_ANGLE_DEG = 8;

const DEFAULT_PIN_ACCURACY_M = 20;
const DEFAULT_USER_ACCURACY_M = 12;

/** A pin or a rally member, before it has a place on the compass. */
export interface CompassEntry {
  /** A member's has the shape of a pin. */
  pin: LatLng & Pick<Pin, "id" | "name" | "category" | "photoUri" | "accuracy">;
  /** Rally members only. */
  avatar?: { uri: string | null; icon: string };
  /** Dims the marker: below 1 for a rally member whose position is outdated. */
  opacityScale: number;
}

export interface CompassPin extends CompassEntry {
  /** From true north. */
  bearing: number;
  /** Metres. */
  distance: number;
  /** Angular uncertainty of the bearing. */
  sigmaDeg: number;
}

/** Pins in almost the same direction, which share a chip: the one of the primary pin. */
export interface PinCluster {
  primaryPin: CompassPin["pin"];
  /** From true north. */
  primaryBearing: number;
  primaryDistance: number;
  /** Indices in `compassPins`, the primary's first. */
  memberIndices: readonly number[];
}

export interface PlacedPins {
  /** Pins on the dial, the nearest first. */
  compassPins: readonly CompassPin[];
  /** Pins too near to be shown on the dial, sorted by distance. */
  near: readonly CompassPin[];
  clusters: readonly PinCluster[];
}

interface UserPosition extends LatLng {
  accuracyM: number | null;
}

export function computeSigmaDeg(
  pinAccuracy: number | null | undefined,
  userAccuracy: number | null | undefined,
  distance: number,
): number {
  const errorM = Math.hypot(
    pinAccuracy ?? DEFAULT_PIN_ACCURACY_M,
    userAccuracy ?? DEFAULT_USER_ACCURACY_M,
  );
  return Math.atan2(errorM, distance) * DEG_PER_RAD;
}

function minDialDistance({ avatar }: CompassEntry): number {
  return avatar ? MIN_DIAL_DISTANCE_MEMBER_M : MIN_DIAL_DISTANCE_M;
}

/** The nearest entry of a cluster is its primary one, but members come before pins. */
function clusterPins(compassPins: readonly CompassPin[]): PinCluster[] {
  const clusters: CompassPin[][] = [];
  for (const entry of compassPins) {
    const cluster = clusters.find(
      ([primary]) => angularDiff(primary!.bearing, entry.bearing) <= CLUSTER_ANGLE_DEG,
    );
    if (!cluster) clusters.push([entry]);
    else if (entry.avatar && !cluster[0]!.avatar) cluster.unshift(entry);
    else cluster.push(entry);
  }
  return clusters.map((entries) => ({
    primaryPin: entries[0]!.pin,
    primaryBearing: entries[0]!.bearing,
    primaryDistance: entries[0]!.distance,
    memberIndices: entries.map((entry) => compassPins.indexOf(entry)),
  }));
}

/** Sorts the entries within the range onto the dial and into the tray. */
export function placePins(
  entries: readonly CompassEntry[],
  user: UserPosition,
  rangeM: number | null,
): PlacedPins {
  const inRange = entries
    .map((entry) => ({ ...entry, distance: distanceBetween(user, entry.pin) }))
    .filter(({ distance }) => rangeM === null || distance <= rangeM)
    .sort((a, b) => a.distance - b.distance);
  type InRange = (typeof inRange)[number];
  const isFar = (entry: InRange) => entry.distance >= minDialDistance(entry);
  const place = (entry: InRange): CompassPin => ({
    ...entry,
    bearing: getBearing(user.latitude, user.longitude, entry.pin.latitude, entry.pin.longitude),
    sigmaDeg: computeSigmaDeg(entry.pin.accuracy, user.accuracyM, entry.distance),
  });
  const compassPins = inRange.filter(isFar).slice(0, MAX_DIAL_PINS).map(place);
  const near = inRange.filter((entry) => !isFar(entry)).map(place);
  return { compassPins, near, clusters: clusterPins(compassPins) };
}
