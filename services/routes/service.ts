/*
 * Answers direction requests by building a road network for the area between two places and
 * searching it for the quickest course. Requests for the same places share one network, and
 * networks are built one after another. If the first area has no route, a larger one is tried
 * before the answer is 404. Driving times are then adjusted for traffic.
 */
import { distanceM, toLatitude, toLongitude, toMap, type Point } from "../earth/mercator.ts";
import { joinWays, type Network } from "./network.ts";
import { findQuickest, type Course } from "./quickest.ts";
import { PROFILES, trafficAt, trafficLevel } from "./travel.ts";
import { waysBetween } from "./ways.ts";

/** Longest supported distance; the search would take too long. */
const FURTHEST_M = 800_000;

/** Factors for the searched area: a second attempt includes streets farther away. */
const AREA_FACTORS = [1, 3];

/** Cached, since the app requests the routes of all modes at the same time. */
const networks = new Map<string, Promise<Network>>();
/**
 * The end of the queue of builds: a new one starts when this promise settles.
 */
let lastBuilt: Promise<unknown> = Promise.resolve();
/** Cached only briefly, since the network of a long route needs much memory. */
const CACHE_MS = 3000;

function networkBetween(from: Point, to: Point, areaFactor: number): Promise<Network> {
  const key = [from, to, areaFactor].join();
  const known = networks.get(key);
  if (known) return known;
  const network = lastBuilt.then(() => waysBetween(from, to, areaFactor)).then(joinWays);
  // Stored before it is finished, so that a request arriving meanwhile waits for the same build.
  networks.set(key, network);
  // Without the catch, one failed build would make all later ones fail. The time in the cache
  // starts when the build has ended, and unref() keeps the timer from holding the process open.
  lastBuilt = network
    .catch(() => {})
    .then(() => void setTimeout(() => networks.delete(key), CACHE_MS).unref());
  return network;
}

function parsePlace(text: string | null): Point | null {
  const [latitude, longitude, ...more] = (text ?? "").split(",").map(Number);
  // Comparisons with NaN are false, so words and a missing longitude are refused here as well.
  const isPlace = Math.abs(latitude!) <= 90 && Math.abs(longitude!) <= 180 && more.length === 0;
  return isPlace ? toMap(longitude!, latitude!) : null;
}

const round = (value: number) => Math.round(value * 1e6) / 1e6;
const toPosition = ([x, y]: Point) => [round(toLongitude(x)), round(toLatitude(y))];

function reply({ points, distanceM, durationS }: Course, profile: string) {
  const route = {
    coordinates: points.map(toPosition),
    distanceM: Math.round(distanceM),
    durationS: Math.round(durationS),
    snappedOrigin: toPosition(points[0]!),
    snappedDestination: toPosition(points.at(-1)!),
  };
  if (profile !== "driving") return route;
  // The middle by number of points, not by distance: index 3 of 7.
  const { usual, current } = trafficAt(points[points.length >> 1]!, Date.now());
  // These durations must follow the spread to replace the plain one. With 600 seconds, usual 1.3
  // and current 1.5, the reply has 900 and 780 seconds and "heavy" traffic.
  return {
    ...route,
    durationS: Math.round(durationS * current),
    typicalDurationS: Math.round(durationS * usual),
    traffic: trafficLevel(current),
  };
}

/**
 * Local directions service, on the streets of the map. GET /route?profile=<walking, cycling or
 * driving>&from=<lat,lng>&to=<lat,lng>[&bearing=<degrees>]
 */
export async function routes(request: Request): Promise<Response | null> {
  const { pathname, searchParams } = new URL(request.url);
  if (pathname !== "/route") return null;
  const profile = searchParams.get("profile") ?? "";
  const [from, to] = [parsePlace(searchParams.get("from")), parsePlace(searchParams.get("to"))];
  const bearing = searchParams.get("bearing");
  if (!Object.hasOwn(PROFILES, profile) || !from || !to || Number.isNaN(Number(bearing))) {
    return new Response("From where to where, and how?", { status: 400 });
  }
  // Number(null) is 0, which would turn a missing bearing into a heading due north.
  const headingDeg = bearing === null ? null : Number(bearing);
  // Beyond the limit the list is empty, so the loop is skipped and the answer is 404.
  for (const areaFactor of distanceM(from, to) > FURTHEST_M ? [] : AREA_FACTORS) {
    const network = await networkBetween(from, to, areaFactor);
    const course = findQuickest(network, PROFILES[profile]!, from, to, headingDeg);
    if (course) return Response.json(reply(course, profile));
  }
  return new Response("No way leads there.", { status: 404 });
}
