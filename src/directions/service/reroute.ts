import type { LatLng, TravelMode } from "@/geo/types";
import type { SharedUserLocation } from "@/store/types";
import { DirectionsError } from "./DirectionsError";
import type { fetchRoute } from "./fetchRoute";
import type { DirectionsRoute } from "./types";

/** At lower speeds the course is unreliable. */
const LEAST_MPS = 2;
const MAX_COURSE_ERROR_DEG = 30;

type Moving = Pick<SharedUserLocation, "speed" | "course" | "courseAccuracy">;

/** Where a new route should set out; who walks turns on the spot. */
export function rerouteBearing(
  mode: TravelMode,
  { speed, course, courseAccuracy }: Moving,
): number | undefined {
  if (mode === "walking" || course == null || (speed ?? 0) < LEAST_MPS) return undefined;
  return (courseAccuracy ?? 0) > MAX_COURSE_ERROR_DEG ? undefined : course;
}

/** A new route from where the user is now. A road that leads only backwards is better than none. */
export async function reroute(
  fetcher: typeof fetchRoute,
  mode: TravelMode,
  fix: LatLng & Moving,
  to: LatLng,
  signal: AbortSignal,
): Promise<DirectionsRoute> {
  const bearing = rerouteBearing(mode, fix);
  try {
    return await fetcher(mode, fix, to, signal, bearing);
  } catch (error) {
    const isBlocked = error instanceof DirectionsError && error.kind === "noRoute";
    if (!isBlocked || bearing === undefined) throw error;
    return fetcher(mode, fix, to, signal);
  }
}
