import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { lerpPoint } from "./trailPath";

export interface CurveOptions {
  /** Corner-cutting passes; each doubles the number of points. */
  iterations: number;
  /** Divide segments into pieces of at most this length first. */
  densifyM?: number;
  maxPiecesPerLeg?: number;
}

interface MultiLineFeature {
  type: "Feature";
  properties: Record<string, never>;
  geometry: { type: "MultiLineString"; coordinates: [longitude: number, latitude: number][][] };
}

const DEFAULT_MAX_PIECES_PER_LEG = 64;

/** Interpolates between two points. Only points with more fields than a position need their own. */
type Interpolate<P> = (a: P, b: P, fraction: number) => P;

/** Divides long segments into equal pieces of at most `stepM`. */
export function densifyPath(points: readonly LatLng[], stepM: number, maxPieces: number): LatLng[];
export function densifyPath<P extends LatLng>(
  points: readonly P[],
  stepM: number,
  maxPieces: number,
  interpolate: Interpolate<P>,
): P[];
export function densifyPath(
  points: readonly LatLng[],
  stepM: number,
  maxPieces: number,
  interpolate: Interpolate<LatLng> = lerpPoint,
): LatLng[] {
  if (!(stepM > 0) || maxPieces < 2) return [...points];
  return points.flatMap((point, i) => {
    const previous = points[i - 1];
    if (!previous) return [point];
    const wanted = Math.ceil(distanceBetween(previous, point) / stepM);
    const pieces = Math.min(maxPieces, Math.max(1, wanted));
    const inner = Array.from({ length: pieces - 1 }, (_, k) =>
      interpolate(previous, point, (k + 1) / pieces),
    );
    return [...inner, point];
  });
}

/** Chaikin's corner cutting; the two end points never move. */
export function chaikinSmooth(points: readonly LatLng[], iterations: number): LatLng[];
export function chaikinSmooth<P extends LatLng>(
  points: readonly P[],
  iterations: number,
  interpolate: Interpolate<P>,
): P[];
export function chaikinSmooth(
  points: readonly LatLng[],
  iterations: number,
  interpolate: Interpolate<LatLng> = lerpPoint,
): LatLng[] {
  let path = [...points];
  if (path.length < 3) return path;
  for (let pass = 0; pass < iterations; pass++) {
    const cut = [path[0]!];
    for (let i = 1; i < path.length; i++) {
      const a = path[i - 1]!;
      const b = path[i]!;
      cut.push(interpolate(a, b, 0.25), interpolate(a, b, 0.75));
    }
    cut.push(path.at(-1)!);
    path = cut;
  }
  return path;
}

export function smoothRun(points: readonly LatLng[], curve: CurveOptions): LatLng[];
export function smoothRun<P extends LatLng>(
  points: readonly P[],
  curve: CurveOptions,
  interpolate: Interpolate<P>,
): P[];
export function smoothRun(
  points: readonly LatLng[],
  { iterations, densifyM, maxPiecesPerLeg = DEFAULT_MAX_PIECES_PER_LEG }: CurveOptions,
  interpolate: Interpolate<LatLng> = lerpPoint,
): LatLng[] {
  const path = densifyM ? densifyPath(points, densifyM, maxPiecesPerLeg, interpolate) : points;
  return chaikinSmooth(path, iterations, interpolate);
}

/** The smoothed runs as one feature; null when none has two points. */
export function multiLineFeature(
  runs: readonly (readonly LatLng[])[],
  curve: CurveOptions,
): MultiLineFeature | null {
  const lines = runs.filter((run) => run.length > 1).map((run) => toLine(smoothRun(run, curve)));
  if (lines.length === 0) return null;
  return {
    type: "Feature",
    properties: {},
    geometry: { type: "MultiLineString", coordinates: lines },
  };
}

/** Rounded to about a centimetre, which keeps the GeoJSON text short. */
const roundDeg = (deg: number) => Math.round(deg * 1e7) / 1e7;

/** [longitude, latitude] pairs. Longitudes continue past 180°: a jump to -180° would be drawn across the whole map. */
export function toLine(points: readonly LatLng[]): [number, number][] {
  let turns = 0;
  return points.map(({ latitude, longitude }, i) => {
    const step = i > 0 ? longitude - points[i - 1]!.longitude : 0;
    if (Math.abs(step) > 180) turns -= Math.sign(step);
    return [roundDeg(longitude + turns * 360), roundDeg(latitude)];
  });
}
