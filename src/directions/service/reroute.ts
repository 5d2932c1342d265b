import type { LatLng, TravelMode } from "@/geo/types";
import type { SharedUserLocation } from "@/store/types";
import { DirectionsError } from "./DirectionsError";
import type { fetchRoute } from "./fetchRoute";
import type { DirectionsRoute } from "./types";

/** At lower speeds the course is unreliable. */
const MIN_SPEED_MPS = 2;
const MAX_COURSE_ERROR_DEG = 30;

type Movement = Pick<SharedUserLocation, "speed" | "course" | "courseAccuracy">;

/** The bearing with which a new route should start; none for pedestrians, who can turn around. */
export function rerouteBearing(
  mode: TravelMode,
  { speed, course, courseAccuracy }: Movement,
): number | undefined {
  if (mode === "walking" || course == null || (speed ?? 0) < MIN_SPEED_MPS) return undefined;
  return (courseAccuracy ?? 0) > MAX_COURSE_ERROR_DEG ? undefined : course;
}

/** A new route from the current position. If none starts in the user's direction, any will do. */
export async function reroute(
  fetcher: typeof fetchRoute,
  mode: TravelMode,
  fix: LatLng & Movement,
  destination: LatLng,
  signal: AbortSignal,
): Promise<DirectionsRoute> {
  const bearing = rerouteBearing(mode, fix);
  try {
    return await fetcher(mode, fix, destination, signal, bearing);
  } catch (error) {
    const hasNoRoute = error instanceof DirectionsError && error.kind === "noRoute";
    if (!hasNoRoute || bearing === undefined) throw error;
    return fetcher(mode, fix, destination, signal);
  }
}
