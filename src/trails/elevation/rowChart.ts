import { isTrailElevationCurrent } from "@/geo/trail/trailElevation";
import type { Trail } from "@/store/types";
import { chooseAxis } from "./chartAxis";
import { extent, sharedYRanges, type YRange } from "./chartRange";
import { buildTerrainChart, type TerrainChart } from "./trailCharts";

const COLUMNS = 160;

/** The ground along a trail, on a scale of its own. */
export type RowChart =
  | { kind: "chart"; terrain: TerrainChart; range: YRange }
  | { kind: "unavailable" }
  /** Nobody has looked up its heights yet. */
  | { kind: "building" };

/** Where the ground's heights are unknown for good, as on the sea. */
export function hasNoHeights({ points, elevation }: Trail): boolean {
  return elevation?.unavailable === true && isTrailElevationCurrent(elevation, points);
}

function build({ points, elevation }: Trail): RowChart {
  if (!isTrailElevationCurrent(elevation, points)) return { kind: "building" };
  const terrain = buildTerrainChart(elevation, points, chooseAxis(points, true), COLUMNS);
  const [range] = sharedYRanges([terrain && extent(terrain.columns)]);
  return terrain && range ? { kind: "chart", terrain, range } : { kind: "unavailable" };
}

const charts = new WeakMap<Trail, RowChart>();

/** A row that is scrolled back to finds its chart again. */
export function rowChart(trail: Trail): RowChart {
  const chart = charts.get(trail) ?? build(trail);
  charts.set(trail, chart);
  return chart;
}
