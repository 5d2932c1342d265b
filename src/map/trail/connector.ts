import { distanceBetween } from "@/geo/geodesy";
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
