import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { reloadTexts } from "@/platform/reload";
import type { Trail } from "@/store/types";
import { mapWorkerRoute } from "./service/mapWorkerRoute";
import type { DirectionsRoute } from "./service/types";

interface ParkedRoute {
  id: string;
  targetId: string;
  route: DirectionsRoute;
}

/** The last chosen route, for the navigate screen. */
let parked: ParkedRoute | null = null;
let count = 0;

const RELOAD_KEY = "route";

function park(next: ParkedRoute): void {
  parked = next;
  const { id, targetId, route } = next;
  const { points, ...more } = route;
  const coordinates = points.map(({ latitude, longitude }) => [longitude, latitude]);
  // After a reload of the page, `findKept` reads the route from here.
  reloadTexts.keep(RELOAD_KEY, JSON.stringify({ id, targetId, ...more, coordinates }));
}

/** The route from before a reload of the page. */
function findKept(): ParkedRoute | null {
  try {
    const { id, targetId, mode, ...reply } = JSON.parse(reloadTexts.find(RELOAD_KEY) ?? "");
    return { id, targetId, route: mapWorkerRoute(reply, mode) };
  } catch {
    return null;
  }
}

/** The id of a place that is no pin. */
export function placeTargetId(latitude: number, longitude: number): string {
  return `place:${latitude},${longitude}`;
}

/** Returns the `routeId` parameter for "/navigate". */
export function setNavRoute(targetId: string, route: DirectionsRoute): string {
  const id = `${Date.now().toString(36)}-${++count}`;
  park({ id, targetId, route });
  return id;
}

/** Replaces the route after a reroute. */
export function changeNavRoute(id: string, targetId: string, route: DirectionsRoute): void {
  park({ id, targetId, route });
}

export function getNavRoute(
  routeId: string | string[] | undefined,
  targetId: string,
): DirectionsRoute | null {
  parked ??= findKept();
  return parked && parked.id === routeId && parked.targetId === targetId ? parked.route : null;
}

/** A route that ends farther from its destination gets a last point there. */
const MAX_END_DISTANCE_M = 1;

/** The route as a drawn trail, which the navigate screen follows. */
export function routeToTrail(
  targetId: string,
  { points }: DirectionsRoute,
  destination: LatLng,
  intervalM: number,
  t: number,
): Trail {
  const last = points.at(-1);
  const endsThere = last !== undefined && distanceBetween(last, destination) < MAX_END_DISTANCE_M;
  const path = endsThere ? points : [...points, destination];
  return {
    pinId: targetId,
    points: path.map(({ latitude, longitude }) => ({ latitude, longitude, t, accuracy: null })),
    startedAt: t,
    endedAt: t,
    intervalM,
    drawn: true,
  };
}
