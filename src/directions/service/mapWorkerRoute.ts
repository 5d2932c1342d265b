/*
 * Turns an untyped reply into a `DirectionsRoute`: bad optional values become null, but a missing
 * distance, duration or line makes it throw.
 */
import { isPosition } from "@/geo/geodesy";
import type { LatLng, TravelMode } from "@/geo/types";
import { DirectionsError } from "./DirectionsError";
import { type DirectionsRoute, TRAFFIC_LEVELS } from "./types";

type Reply = Partial<Record<keyof DirectionsRoute | "coordinates", unknown>>;

/**
 * Unlike the global `isFinite`, this converts nothing: "9", null and NaN all fail.
 */
const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** Reads [longitude, latitude]; null if that is no position. */
function readPosition(value: unknown): LatLng | null {
  const [longitude, latitude] = Array.isArray(value) ? (value as unknown[]) : [];
  if (!isNumber(latitude) || !isNumber(longitude)) return null;
  return isPosition({ latitude, longitude }) ? { latitude, longitude } : null;
}

/** The route in a parsed reply. Throws a `DirectionsError` if there is none. */
export function mapWorkerRoute(reply: unknown, mode: TravelMode): DirectionsRoute {
  // `Object` turns null and undefined into an empty object, so destructuring can't throw a
  // `TypeError` and the check below rejects the reply.
  const { coordinates, distanceM, durationS, ...more }: Reply = Object(reply);
  const points = Array.isArray(coordinates)
    ? coordinates.flatMap((position) => readPosition(position) ?? [])
    : [];
  // Points are counted after unreadable ones were dropped, so callers may rely on a first and a
  // last point.
  if (!isNumber(distanceM) || !isNumber(durationS) || points.length < 2) {
    throw new DirectionsError("server", "Directions response was missing route data.");
  }
  return {
    mode,
    distanceM,
    durationS,
    points,
    snappedOrigin: readPosition(more.snappedOrigin),
    snappedDestination: readPosition(more.snappedDestination),
    typicalDurationS: isNumber(more.typicalDurationS) ? more.typicalDurationS : null,
    traffic: TRAFFIC_LEVELS.find((level) => level === more.traffic) ?? null,
  };
}
