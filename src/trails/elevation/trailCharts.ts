import { pressureAt } from "@/geo/trail/pressureTimeline";
import { buildPathIndex, walkedHopM } from "@/geo/trail/trailPath";
import type { PressureSample, TrailElevation, TrailPoint } from "@/geo/types";
import { altitudeAtDistance } from "./altitudeCurve";
import { type ChartAxis, columnStops, distanceAtTime } from "./chartAxis";
import type { Columns } from "./chartRange";
import { type GainLoss, gainLoss } from "./gainLoss";

/** Smaller changes of barometric heights are noise. */
export const BAROMETER_GAIN_THRESHOLD_M = 1.5;
/** Terrain altitudes have no noise. */
export const TERRAIN_GAIN_THRESHOLD_M = 0;
/** During longer trails the weather may change the pressure as much as several storeys do. */
export const FLOOR_READOUT_MAX_DURATION_MS = 900_000;
export const FLOOR_READOUT_MIN_DELTA_M = 2.5;
/** Height of a storey. */
export const FLOOR_HEIGHT_M = 3;
const STANDARD_PRESSURE_HPA = 1013.25;
const M_PER_HPA = 8.32546306632176;

export interface TerrainChart extends GainLoss {
  columns: Columns;
  /** Distance along the trail of each column. */
  distancesM: readonly number[];
}

export function buildTerrainChart(
  profile: TrailElevation | null | undefined,
  points: readonly TrailPoint[],
  axis: ChartAxis,
  count: number,
): TerrainChart | null {
  if (!profile || profile.unavailable || profile.altitudesM.length < 2) return null;
  const stops = columnStops(axis, count);
  const pathIndex = buildPathIndex(points, walkedHopM);
  const distancesM =
    axis.kind === "time" ? stops.map((time) => distanceAtTime(points, pathIndex, time)) : stops;
  return {
    distancesM,
    columns: distancesM.map((distanceM) => altitudeAtDistance(profile, distanceM)),
    ...gainLoss(profile.altitudesM, TERRAIN_GAIN_THRESHOLD_M),
  };
}

export interface BarometerChart extends GainLoss {
  /** Relative to the height at the last sample. */
  columns: Columns;
  /** Positive when the trail ended lower than it began. */
  netM: number;
  /** Storeys climbed or descended; null for long trails and small changes. */
  floors: number | null;
}

export function buildBarometerChart(
  samples: readonly PressureSample[] | null | undefined,
  axis: ChartAxis,
  count: number,
  floorHeightM: number,
): BarometerChart | null {
  const [first, last] = [samples?.[0], samples?.at(-1)];
  if (!samples || !first || !last || first === last || axis.kind !== "time") return null;
  const heightM = (hPa: number) =>
    (last.hPa - hPa) * M_PER_HPA * (STANDARD_PRESSURE_HPA / last.hPa);
  const columns = columnStops(axis, count).map((time) => {
    const hPa = pressureAt(samples, time);
    return hPa === null ? null : heightM(hPa);
  });
  if (columns.every((column) => column === null)) return null;
  const netM = heightM(first.hPa);
  const isShort = last.t - first.t <= FLOOR_READOUT_MAX_DURATION_MS;
  const hasFloors = isShort && Math.abs(netM) >= FLOOR_READOUT_MIN_DELTA_M;
  return {
    columns,
    netM,
    floors: hasFloors ? Math.round(Math.abs(netM) / floorHeightM) : null,
    ...gainLoss(
      samples.map(({ hPa }) => heightM(hPa)),
      BAROMETER_GAIN_THRESHOLD_M,
    ),
  };
}
