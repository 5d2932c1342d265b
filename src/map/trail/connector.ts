import { destinationPoint, distanceBetween, getBearing } from "@/geo/geodesy";
import { TRAIL_JOIN_GAP_MIN_M } from "@/geo/trail/trailConstants";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";

export type ConnectorTarget = "pin" | "join" | TrailEnd;

interface Places {
  user: LatLng | null;
  pin: LatLng | null;
  trail: readonly LatLng[];
  /** The nearest point of the trail. */
  projection: LatLng | null;
}

/** Where the dotted line from the user ends; null without a target or when it is close. */
export function connectorEnd(
  target: ConnectorTarget | null,
  { user, pin, trail, projection }: Places,
): LatLng | null {
  if (!target || !user || (target !== "pin" && trail.length < 2)) return null;
  const ends = { pin, join: projection, start: trail[0], end: trail.at(-1) };
  const end = ends[target];
  return end && distanceBetween(user, end) >= TRAIL_JOIN_GAP_MIN_M ? end : null;
}

/** Up to this length, a straight line on the map hardly differs from the shortest way. */
const MAX_LEG_M = 100_000;

/** The shortest way between two places: the map shows a long one as a curve. */
export function shortestWay(from: LatLng, to: LatLng): LatLng[] {
  const { latitude, longitude } = from;
  const lengthM = distanceBetween(from, to);
  const bearingDeg = getBearing(latitude, longitude, to.latitude, to.longitude);
  const legs = Math.ceil(lengthM / MAX_LEG_M);
  const between = Array.from({ length: Math.max(0, legs - 1) }, (_, i) =>
    destinationPoint(latitude, longitude, bearingDeg, (lengthM * (i + 1)) / legs),
  );
  return [from, ...between, to];
}
