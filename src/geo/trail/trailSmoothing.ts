import { distanceBetween } from "@/geo/geodesy";
import { lerpPoint } from "./trailPath";
import type { LatLng } from "@/geo/types";

export interface CurveOptions {
  /** Corner-cutting passes; each doubles the number of points. */
  iterations: number;
  /** Cut legs into pieces of about this length first. */
  densifyM?: number;
  maxPiecesPerLeg?: number;
}

/** A GeoJSON feature, as the map takes it. */
interface MultiLineFeature {
  type: "Feature";
  properties: Record<string, never>;
  geometry: { type: "MultiLineString"; coordinates: [longitude: number, latitude: number][][] };
}

const DEFAULT_MAX_PIECES_PER_LEG = 64;

/** A point between two others, at that fraction of the way. */
export type Between<P> = (a: P, b: P, fraction: number) => P;

export function densifyPath<P extends LatLng>(
  points: readonly P[],
  stepM: number,
  maxPieces: number,
  between: Between<P>,
): P[] {
  if (!(stepM > 0) || maxPieces < 2) return [...points];
  return points.flatMap((point, i) => {
    const previous = points[i - 1];
    if (!previous) return [point];
    const wanted = Math.ceil(distanceBetween(previous, point) / stepM);
    const pieces = Math.min(maxPieces, Math.max(1, wanted));
    const inner = Array.from({ length: pieces - 1 }, (_, k) =>
      between(previous, point, (k + 1) / pieces),
    );
    return [...inner, point];
  });
}

/** Chaikin's corner cutting; the two end points never move. */
export function chaikinSmooth<P extends LatLng>(
  points: readonly P[],
  iterations: number,
  between: Between<P>,
): P[] {
  let path = [...points];
  if (path.length < 3) return path;
  for (let pass = 0; pass < iterations; pass++) {
    const cut = [path[0]!];
    for (let i = 1; i < path.length; i++) {
      const a = path[i - 1]!;
      const b = path[i]!;
      cut.push(between(a, b, 0.25), between(a, b, 0.75));
    }
    cut.push(path.at(-1)!);
    path = cut;
  }
  return path;
}

export function smoothRun<P extends LatLng>(
  points: readonly P[],
  { iterations, densifyM, maxPiecesPerLeg = DEFAULT_MAX_PIECES_PER_LEG }: CurveOptions,
  between: Between<P>,
): P[] {
  const path = densifyM ? densifyPath(points, densifyM, maxPiecesPerLeg, between) : points;
  return chaikinSmooth(path, iterations, between);
}

/** One feature of smoothed lines; nothing when no run has two points. */
export function multiLineFeature(
  runs: readonly (readonly LatLng[])[],
  curve: CurveOptions,
): MultiLineFeature | null {
  const lines = runs
    .filter((run) => run.length > 1)
    .map((run) => toLine(smoothRun<LatLng>(run, curve, lerpPoint)));
  if (lines.length === 0) return null;
  return {
    type: "Feature",
    properties: {},
    geometry: { type: "MultiLineString", coordinates: lines },
  };
}

/** A centimetre: what is finer only makes the text longer that goes to the map. */
const onGrid = (deg: number) => Math.round(deg * 1e7) / 1e7;

/** Longitudes run on past 180°: a jump back to -180° would be drawn right across the map. */
export function toLine(points: readonly LatLng[]): [number, number][] {
  let turns = 0;
  return points.map(({ latitude, longitude }, i) => {
    const step = i > 0 ? longitude - points[i - 1]!.longitude : 0;
    if (Math.abs(step) > 180) turns -= Math.sign(step);
    return [onGrid(longitude + turns * 360), onGrid(latitude)];
  });
}
