import {
  finalizeTrailElevation,
  isTrailElevationCurrent,
  sampleTrail,
} from "@/geo/trail/trailElevation";
import { getElevations } from "@/location/elevation/lookup";
import { useAppStore } from "@/store/appStore";

/** The running builds, by pin id. */
const building = new Map<string, Promise<void>>();

async function build(pinId: string): Promise<void> {
  const trail = useAppStore.getState().trails[pinId];
  if (!trail || trail.points.length === 0) return;
  const { points } = trail;
  if (isTrailElevationCurrent(trail.elevation, points)) return;
  const plan = sampleTrail(points);
  const places = plan.samples.map(({ latitude, longitude }) => ({ lat: latitude, lng: longitude }));
  const { elevations, source } = await getElevations(places);
  const profile = finalizeTrailElevation(elevations, plan, source, Date.now());
  useAppStore.getState().setTrailElevation(pinId, points, profile);
}

/**
 * Looks up the terrain along a pin's trail and stores its profile. Calls during a build share its
 * promise, which rejects if the lookup fails.
 */
export function buildTrailElevation(pinId: string): Promise<void> {
  const running = building.get(pinId);
  if (running) return running;
  const started = build(pinId).finally(() => building.delete(pinId));
  building.set(pinId, started);
  return started;
}

export function isTrailElevationBuilding(pinId: string): boolean {
  return building.has(pinId);
}
