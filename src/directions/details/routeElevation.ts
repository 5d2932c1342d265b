import type { DirectionsRoute } from "@/directions/service/types";
import { finalizeTrailElevation, sampleTrail } from "@/geo/trail/trailElevation";
import type { TrailElevation } from "@/geo/types";
import { getElevations } from "@/location/elevation/lookup";

/** As long as the routes themselves. */
const profiles = new WeakMap<DirectionsRoute, TrailElevation>();
const building = new WeakMap<DirectionsRoute, Promise<TrailElevation>>();

export const knownElevation = (route: DirectionsRoute) => profiles.get(route);

async function build(route: DirectionsRoute): Promise<TrailElevation> {
  const plan = sampleTrail(route.points);
  const places = plan.samples.map(({ latitude, longitude }) => ({ lat: latitude, lng: longitude }));
  const { elevations, source } = await getElevations(places);
  const profile = finalizeTrailElevation(elevations, plan, source, Date.now());
  profiles.set(route, profile);
  return profile;
}

/** Looks up the ground along a route, once for whoever asks meanwhile; rejects when that fails. */
export function buildRouteElevation(route: DirectionsRoute): Promise<TrailElevation> {
  const running = building.get(route);
  if (running) return running;
  const started = build(route).finally(() => building.delete(route));
  building.set(route, started);
  return started;
}
