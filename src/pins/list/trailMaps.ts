import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { type RowChart, rowChart } from "@/trails/elevation/rowChart";

export interface TrailEndpoints {
  start: LatLng;
  end: LatLng;
}

/** What a pin list shows of the pins' trails, by pin id. */
export interface TrailMaps {
  trailPinIds?: ReadonlySet<string>;
  trailLengthByPin?: ReadonlyMap<string, number>;
  trailEndpointsByPin?: ReadonlyMap<string, TrailEndpoints>;
  /** In ms; without drawn trails. */
  trailDurationByPin?: ReadonlyMap<string, number>;
  trailStepsByPin?: ReadonlyMap<string, number>;
  /** Null while the elevation profile isn't ready. */
  trailElevationByPin?: ReadonlyMap<string, RowChart | null>;
}

export function trailMaps(trails: Readonly<Record<string, Trail>>): Required<TrailMaps> {
  const trailLengthByPin = new Map<string, number>();
  const trailEndpointsByPin = new Map<string, TrailEndpoints>();
  const trailDurationByPin = new Map<string, number>();
  const trailStepsByPin = new Map<string, number>();
  const trailElevationByPin = new Map<string, RowChart | null>();
  for (const [id, trail] of Object.entries(trails)) {
    const [start, end] = [trail.points[0], trail.points.at(-1)];
    trailLengthByPin.set(id, trailLengthM(trail.points));
    if (start && end) trailEndpointsByPin.set(id, { start, end });
    if (!isDrawnTrail(trail)) trailDurationByPin.set(id, trail.endedAt - trail.startedAt);
    if (trail.steps) trailStepsByPin.set(id, trail.steps);
    trailElevationByPin.set(id, rowChart(trail));
  }
  return {
    trailPinIds: new Set(Object.keys(trails)),
    trailLengthByPin,
    trailEndpointsByPin,
    trailDurationByPin,
    trailStepsByPin,
    trailElevationByPin,
  };
}
