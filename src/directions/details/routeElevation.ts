import type { DirectionsRoute } from "@/directions/service/types";
import { finalizeTrailElevation, sampleTrail } from "@/geo/trail/trailElevation";
import type { TrailElevation } from "@/geo/types";
import { getElevations } from "@/location/elevation/lookup";

/** Finished profiles, kept as long as their routes. */
const profiles = new WeakMap<DirectionsRoute, TrailElevation>();
const pendingBuilds = new WeakMap<DirectionsRoute, Promise<TrailElevation>>();

export const cachedElevation = (route: DirectionsRoute) => profiles.get(route);

async function build(route: DirectionsRoute): Promise<TrailElevation> {
  const plan = sampleTrail(route.points);
  const samples = plan.samples.map(({ latitude, longitude }) => ({
    lat: latitude,
    lng: longitude,
  }));
  const { elevations, source } = await getElevations(samples);
  const profile = finalizeTrailElevation(elevations, plan, source, Date.now());
  profiles.set(route, profile);
  return profile;
}

/** Looks up the elevation profile of a route, once for all callers. Rejects if the lookup fails. */
export function buildRouteElevation(route: DirectionsRoute): Promise<TrailElevation> {
  const pending = pendingBuilds.get(route);
  if (pending) return pending;
  const started = build(route).finally(() => pendingBuilds.delete(route));
  pendingBuilds.set(route, started);
  return started;
}
