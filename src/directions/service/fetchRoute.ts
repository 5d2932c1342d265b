import type { LatLng, TravelMode } from "@/geo/types";
import { DIRECTIONS_API_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import { DirectionsError, errorKindForStatus } from "./DirectionsError";
import { mapWorkerRoute } from "./mapWorkerRoute";
import { withOffRoadWalk } from "./offRoadWalk";
import type { DirectionsRoute } from "./types";

/** False if the build has no service for directions; then no screen offers them. */
export const DIRECTIONS_CONFIGURED = DIRECTIONS_API_URL !== null;

const TIMEOUT_MS = 10_000;

const latLng = ({ latitude, longitude }: LatLng) =>
  `${latitude.toFixed(6)},${longitude.toFixed(6)}`;

function networkError(cause: unknown): DirectionsError {
  const message = (cause instanceof Error && cause.message) || "";
  return new DirectionsError(
    "network",
    message || "Network request failed while fetching directions.",
    { cause },
  );
}

/**
 * A route between two positions. Rejects with a `DirectionsError`, also when `signal` aborts.
 * `bearing` is the user's direction of travel, in degrees from true north.
 */
export function fetchRoute(
  mode: TravelMode,
  from: LatLng,
  to: LatLng,
  signal?: AbortSignal,
  bearing?: number,
): Promise<DirectionsRoute> {
  const bearingParam = bearing === undefined ? "" : `&bearing=${Math.round(bearing)}`;
  const query = `profile=${mode}&from=${latLng(from)}&to=${latLng(to)}${bearingParam}`;
  return withinLimits({ timeoutMs: TIMEOUT_MS, signal }, async (limit) => {
    const response = await fetch(`${DIRECTIONS_API_URL}/route?${query}`, { signal: limit }).catch(
      (error: unknown) => {
        throw networkError(error);
      },
    );
    const { ok, status } = response;
    if (!ok) {
      const message = `Directions endpoint returned ${status}.`;
      throw new DirectionsError(errorKindForStatus(status), message, { status });
    }
    const reply: unknown = await response.json().catch((cause: unknown) => {
      throw new DirectionsError("server", "Directions response was not JSON.", { status, cause });
    });
    return withOffRoadWalk(mapWorkerRoute(reply, mode), from, to);
  });
}
