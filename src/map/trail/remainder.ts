import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import { toLine } from "@/geo/trail/trailSmoothing";
import { cut, pieceAt, type TrailPiece } from "./trailPieces";

/** Progress along a trail. */
export interface Remainder {
  /** The piece on which the user is. */
  here: number;
  destination: TrailEnd;
  /**
   * That piece, cut at the user, and the next one: filters and data of the map don't change in the
   * same frame, which would show as a gap.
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
  const features = pieces.flatMap(({ piece, from, to, line, feature }) => {
    if (piece !== here && piece !== next) return [];
    if (piece === next) return [feature];
    const [behind, ahead] = toEnd ? [from, to] : [to, from];
    const user = Math.min(Math.max(from, at), to);
    return [
      partOf(feature, line, ahead, user),
      {
        ...partOf(feature, line, behind, user),
        id: `${feature.id} passed`,
        properties: { ...feature.properties, passed: true },
      },
    ].filter(({ geometry }) => geometry.coordinates.length > 1);
  });
  return { here, destination, near: { type: "FeatureCollection", features } };
}

/** Ends at the user, so that dots and dashes, which count from the start, don't move. */
function partOf(feature: GeoJSON.Feature, line: TrailPiece["line"], from: number, user: number) {
  const places = from < user ? cut(line, from, user) : cut(line, user, from).toReversed();
  const coordinates = from === user ? [] : toLine(places);
  return { ...feature, geometry: { type: "LineString" as const, coordinates } };
}

const SOLID: ExpressionSpecification = ["!", ["get", "dashed"]];
const DASHED: ExpressionSpecification = ["get", "dashed"];
const PASSED: ExpressionSpecification = ["has", "passed"];
const AHEAD: ExpressionSpecification = ["!", PASSED];

/** For the features of `near`. */
export const NEAR_FILTERS = {
  solidAhead: ["all", SOLID, AHEAD],
  solidPassed: ["all", SOLID, PASSED],
  dashedAhead: ["all", DASHED, AHEAD],
  dashedPassed: ["all", DASHED, PASSED],
} satisfies Record<string, ExpressionSpecification>;

const ALL: ExpressionSpecification = ["literal", true];

function aheadAndPassed(
  here: number,
  destination: TrailEnd | undefined,
): [ahead: ExpressionSpecification, passed: ExpressionSpecification] {
  const isHigher: ExpressionSpecification = [">", ["get", "piece"], here];
  const isLower: ExpressionSpecification = ["<", ["get", "piece"], here];
  return destination === "end" ? [isHigher, isLower] : [isLower, isHigher];
}

/** For the layers that draw whole pieces. */
export function pieceFilters(here: number | undefined, destination: TrailEnd | undefined) {
  const [ahead, passed] = here === undefined ? [ALL, ALL] : aheadAndPassed(here, destination);
  return {
    solid: SOLID,
    solidAhead: ["all", SOLID, ahead],
    solidPassed: ["all", SOLID, passed],
    dashedAhead: ["all", DASHED, ahead],
    dashedPassed: ["all", DASHED, passed],
  } satisfies Record<string, ExpressionSpecification>;
}
