import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { type RowChart, rowChart } from "@/trails/elevation/rowChart";

export interface TrailEndpoints {
  start: LatLng;
  end: LatLng;
}

export type ByPin<Value> = Pick<ReadonlyMap<string, Value>, "get">;

/** What a pin list shows of the pins' trails, by pin id. */
export interface TrailMaps {
  trailPinIds?: ReadonlySet<string>;
  trailLengthByPin?: ByPin<number>;
  trailEndpointsByPin?: ByPin<TrailEndpoints>;
  /** In ms; without drawn trails. */
  trailDurationByPin?: ByPin<number>;
  trailStepsByPin?: ByPin<number>;
  /** Null while the elevation profile isn't ready. */
  trailElevationByPin?: ByPin<RowChart | null>;
}

function endpoints({ points }: Trail): TrailEndpoints | undefined {
  const [start, end] = [points[0], points.at(-1)];
  return start && end && { start, end };
}

/** The values are computed when a row asks for them, since a trail's points may not be parsed yet. */
export function trailMaps(trails: Readonly<Record<string, Trail>>): Required<TrailMaps> {
  const byPin = <Value>(valueOf: (trail: Trail) => Value | undefined): ByPin<Value> => ({
    get: (id) => (Object.hasOwn(trails, id) ? valueOf(trails[id]!) : undefined),
  });
  return {
    trailPinIds: new Set(Object.keys(trails)),
    trailLengthByPin: byPin(({ points }) => trailLengthM(points)),
    trailEndpointsByPin: byPin(endpoints),
    trailDurationByPin: byPin((trail) =>
      isDrawnTrail(trail) ? undefined : trail.endedAt - trail.startedAt,
    ),
    trailStepsByPin: byPin(({ steps }) => steps || undefined),
    trailElevationByPin: byPin(rowChart),
  };
}
