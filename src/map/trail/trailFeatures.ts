import {
  TRAIL_DRAWN_CURVE,
  TRAIL_GAP_MIN_INTERVALS,
  TRAIL_GAP_MIN_MS,
  TRAIL_LOW_CONFIDENCE_M,
  TRAIL_RECORDED_CURVE,
} from "@/geo/trail/trailConstants";
import { lerpPoint } from "@/geo/trail/trailPath";
import { partitionLegs, splitTrailAtGaps } from "@/geo/trail/trailRuns";
import { type CurveOptions, smoothRun, toLine } from "@/geo/trail/trailSmoothing";
import type { LatLng, TrailPoint } from "@/geo/types";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";

/**
 * Length of the pieces in which a trail is drawn. The smoothed line of a piece is computed once: a
 * movement of the user or a new point changes only the nearest pieces.
 */
const LEGS_PER_PIECE = 16;

interface Place extends LatLng {
  /** Index of a trail point, with fractions between two points. */
  at: number;
}

interface Run {
  from: number;
  to: number;
  /** Whether the run is a signal gap or has points of low accuracy. */
  dashed: boolean;
}

export interface TrailPiece extends Run {
  /** Number from the trail's start; where solid and dashed runs meet, several features share it. */
  piece: number;
  line: readonly Place[];
  feature: GeoJSON.Feature;
  /** The points that the line was computed from. */
  source: readonly TrailPoint[];
}

export function trailCurve(trail: Trail): CurveOptions {
  return isDrawnTrail(trail) ? TRAIL_DRAWN_CURVE : TRAIL_RECORDED_CURVE;
}

/** The lines of a trail in pieces. Reuses those of `before` whose points haven't changed. */
export function trailFeatures(
  points: readonly TrailPoint[],
  intervalM: number,
  curve: CurveOptions,
  before: readonly TrailPiece[] = [],
): TrailPiece[] {
  const known = new Map(before.map((piece) => [piece.feature.id, piece]));
  return trailRuns(points, intervalM).flatMap((run) => {
    const first = pieceAt(run.from);
    return Array.from({ length: pieceAt(run.to) - first + 1 }, (_, i) => {
      const piece = first + i;
      const part: Run = {
        from: Math.max(run.from, startOf(piece)),
        to: Math.min(run.to, startOf(piece + 1)),
        dashed: run.dashed,
      };
      // The smoothed line of a leg depends on the adjacent legs alone.
      const firstPoint = Math.floor(part.from);
      const source = points.slice(firstPoint, Math.ceil(part.to) + 1);
      const earlier = known.get(featureId(part));
      return earlier?.to === part.to && isSameList(earlier.source, source)
        ? earlier
        : makePiece(piece, part, source, curve);
    });
  });
}

/** Pieces are cut in the middle of a leg, where smoothing leaves the line straight. */
function startOf(piece: number): number {
  return piece * LEGS_PER_PIECE - 0.5;
}

export function pieceAt(at: number): number {
  return Math.floor((at + 0.5) / LEGS_PER_PIECE);
}

function featureId({ from, dashed }: Run): number {
  return 4 * from + Number(dashed);
}

function isSameList(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((item, i) => item === b[i]);
}

function trailRuns(points: readonly TrailPoint[], intervalM: number): Run[] {
  const placed = points.map((point, at) => ({ ...point, at }));
  const isWeak = ({ accuracy }: TrailPoint) => (accuracy ?? 0) > TRAIL_LOW_CONFIDENCE_M;
  const { runs, gaps } = splitTrailAtGaps(
    placed,
    intervalM,
    TRAIL_GAP_MIN_INTERVALS,
    TRAIL_GAP_MIN_MS,
  );
  const legs = runs.map((run) => partitionLegs(run, (a, b) => isWeak(a) || isWeak(b)));
  const toRun = (dashed: boolean) => (run: readonly Place[]) => ({
    from: run[0]!.at,
    to: run.at(-1)!.at,
    dashed,
  });
  return [
    ...legs.flatMap(({ solid }) => solid).map(toRun(false)),
    ...[...gaps, ...legs.flatMap(({ dashed }) => dashed)].map(toRun(true)),
  ].filter(({ from, to }) => to > from);
}

function between(a: Place, b: Place, fraction: number): Place {
  return { ...lerpPoint(a, b, fraction), at: a.at + fraction * (b.at - a.at) };
}

function makePiece(
  piece: number,
  part: Run,
  source: readonly TrailPoint[],
  curve: CurveOptions,
): TrailPiece {
  const first = Math.floor(part.from);
  const places = source.map(({ latitude, longitude }, i) => ({
    latitude,
    longitude,
    at: first + i,
  }));
  const line = cut(smoothRun(places, curve, between), part.from, part.to);
  const feature: GeoJSON.Feature = {
    type: "Feature",
    id: featureId(part),
    properties: { piece, dashed: part.dashed },
    geometry: { type: "LineString", coordinates: toLine(line) },
  };
  return { ...part, piece, line, feature, source };
}

/** Part of a line between two places, with interpolated ends. */
export function cut(line: readonly Place[], from: number, to: number): Place[] {
  const inner = line.filter(({ at }) => at > from && at < to);
  return [placeAt(line, from), ...inner, placeAt(line, to)];
}

function placeAt(line: readonly Place[], at: number): Place {
  const next = line.findIndex((place) => place.at >= at);
  if (next < 0) return line.at(-1)!;
  const b = line[next]!;
  const a = line[next - 1];
  return a ? between(a, b, (at - a.at) / (b.at - a.at)) : b;
}
