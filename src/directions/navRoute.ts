import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Trail } from "@/store/types";
import type { DirectionsRoute } from "./service/types";

/** The route on its way to the screen that follows it. It is held until the next one. */
let parked: { id: string; targetId: string; route: DirectionsRoute } | null = null;
let count = 0;

/** Names a place that was never saved, as a pin's id names a pin. */
export function placeTargetId(latitude: number, longitude: number): string {
  return `place:${latitude},${longitude}`;
}

/** Gives the id by which "/navigate" finds the route. */
export function setNavRoute(targetId: string, route: DirectionsRoute): string {
  const id = `${Date.now().toString(36)}-${++count}`;
  parked = { id, targetId, route };
  return id;
}

export function getNavRoute(
  routeId: string | string[] | undefined,
  targetId: string,
): DirectionsRoute | null {
  return parked && parked.id === routeId && parked.targetId === targetId ? parked.route : null;
}

/** Streets end beside most targets: the last steps are part of the way. */
const AT_TARGET_M = 1;

/** The route as a drawn trail, which is followed like any other. */
export function routeToTrail(
  targetId: string,
  { points }: DirectionsRoute,
  destination: LatLng,
  intervalM: number,
  t: number,
): Trail {
  const last = points.at(-1);
  const isThere = last !== undefined && distanceBetween(last, destination) < AT_TARGET_M;
  const way = isThere ? points : [...points, destination];
  return {
    pinId: targetId,
    points: way.map(({ latitude, longitude }) => ({ latitude, longitude, t, accuracy: null })),
    startedAt: t,
    endedAt: t,
    intervalM,
    drawn: true,
  };
}
