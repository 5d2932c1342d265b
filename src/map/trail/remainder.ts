import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { TrailEnd, TrailProjection } from "@/geo/trailProjection";
import { toLine } from "@/geo/trailSmoothing";
import { cut, pieceAt, type TrailPiece } from "./trailPieces";

/** What is still ahead of the user. */
export interface Remainder {
  /** The piece on which the user is. */
  here: number;
  destination: TrailEnd;
  /**
   * That piece, from the user on. The next one is with it: when the user comes to it, the trail's own
   * layers leave it out a moment before or after this one has changed.
   */
  near: GeoJSON.FeatureCollection;
}

export function remainderOf(
  pieces: readonly TrailPiece[],
  { index, t }: TrailProjection,
  destination: TrailEnd,
): Remainder {
  const at = index + t;
  const here = pieceAt(at);
  const toEnd = destination === "end";
  const next = toEnd ? here + 1 : here - 1;
  const features = pieces.flatMap(({ piece, dashed, from, to, line, feature }) => {
    if (dashed || (piece !== here && piece !== next)) return [];
    if (piece === next) return [feature];
    const [start, end] = toEnd ? [Math.max(from, at), to] : [from, Math.min(to, at)];
    if (start >= end) return [];
    const coordinates = toLine(cut(line, start, end));
    return [{ ...feature, geometry: { type: "LineString" as const, coordinates } }];
  });
  return { here, destination, near: { type: "FeatureCollection", features } };
}

export const SOLID: ExpressionSpecification = ["!", ["get", "dashed"]];
const DASHED: ExpressionSpecification = ["get", "dashed"];

/**
 * Which whole pieces the layers of a trail draw. A dashed piece is passed as a whole: cut at the user,
 * its dashes would crawl along with them.
 */
export function pieceFilters(here: number | undefined, destination: TrailEnd | undefined) {
  if (here === undefined) {
    return { solidAhead: SOLID, dashedAhead: DASHED, dashedPassed: DASHED };
  }
  const isHigher: ExpressionSpecification = [">", ["get", "piece"], here];
  const isLower: ExpressionSpecification = ["<", ["get", "piece"], here];
  const [ahead, passed] = destination === "end" ? [isHigher, isLower] : [isLower, isHigher];
  return {
    solidAhead: ["all", SOLID, ahead] as ExpressionSpecification,
    dashedAhead: ["all", DASHED, ["!", passed]] as ExpressionSpecification,
    dashedPassed: ["all", DASHED, passed] as ExpressionSpecification,
  };
}
