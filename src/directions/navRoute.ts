import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { reloadTexts } from "@/platform/reload";
import type { Trail } from "@/store/types";
import { readRoute } from "./service/readRoute";
import type { DirectionsRoute } from "./service/types";

interface ParkedRoute {
  id: string;
  targetId: string;
  route: DirectionsRoute;
}

/** The route on its way to the screen that follows it. It is held until the next one. */
let parked: ParkedRoute | null = null;
let count = 0;

const KEPT = "route";

function keep({ id, targetId, route }: ParkedRoute): void {
  const { points, ...more } = route;
  const coordinates = points.map(({ latitude, longitude }) => [longitude, latitude]);
  reloadTexts.keep(KEPT, JSON.stringify({ id, targetId, ...more, coordinates }));
}

/** Kept over a reload of the page. */
function findKept(): ParkedRoute | null {
  try {
    const { id, targetId, mode, ...reply } = JSON.parse(reloadTexts.find(KEPT) ?? "");
    return { id, targetId, route: readRoute(reply, mode) };
  } catch {
    return null;
  }
}

/** Names a place that was never saved, as a pin's id names a pin. */
export function placeTargetId(latitude: number, longitude: number): string {
  return `place:${latitude},${longitude}`;
}

/** Gives the id by which "/navigate" finds the route. */
export function setNavRoute(targetId: string, route: DirectionsRoute): string {
  const id = `${Date.now().toString(36)}-${++count}`;
  changeNavRoute(id, targetId, route);
  return id;
}

/** Replaces the route after a reroute. */
export function changeNavRoute(id: string, targetId: string, route: DirectionsRoute): void {
  parked = { id, targetId, route };
  keep(parked);
}

export function getNavRoute(
  routeId: string | string[] | undefined,
  targetId: string,
): DirectionsRoute | null {
  parked ??= findKept();
  return parked && parked.id === routeId && parked.targetId === targetId ? parked.route : null;
}

/** Most targets lie beside the street where the route ends. */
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
