import { isTrailElevationCurrent } from "@/geo/trail/trailElevation";
import type { TrailElevation, TrailPoint } from "@/geo/types";
import type { Trail } from "@/store/types";
import { chooseAxis } from "./chartAxis";
import { extent, sharedYRanges, type YRange } from "./chartRange";
import { buildTerrainChart, type TerrainChart } from "./trailCharts";

const COLUMNS = 160;

/** Elevation chart of a list row. */
export type RowChart =
  | { kind: "chart"; terrain: TerrainChart | null; range: YRange | null; profile: TrailElevation }
  /** The elevation service has no heights for the trail. */
  | { kind: "unavailable" };

function draw(profile: TrailElevation, points: readonly TrailPoint[]) {
  const terrain = buildTerrainChart(profile, points, chooseAxis(points, true), COLUMNS);
  const [range = null] = sharedYRanges([terrain && extent(terrain.columns)]);
  return { terrain, range };
}

function build({ points, elevation }: Trail): RowChart | null {
  if (!elevation || !isTrailElevationCurrent(elevation, points)) return null;
  if (elevation.unavailable) return { kind: "unavailable" };
  let drawn: ReturnType<typeof draw> | undefined;
  const chart = () => (drawn ??= draw(elevation, points));
  return {
    kind: "chart",
    profile: elevation,
    // Getters, so that a long list computes the charts of its visible rows only.
    get terrain() {
      return chart().terrain;
    },
    get range() {
      return chart().range;
    },
  };
}

const charts = new WeakMap<Trail, RowChart | null>();

/** Null until the trail has an elevation profile. Cached by the trail, which is never mutated. */
export function rowChart(trail: Trail): RowChart | null {
  const known = charts.get(trail);
  if (known !== undefined) return known;
  const chart = build(trail);
  charts.set(trail, chart);
  return chart;
}
