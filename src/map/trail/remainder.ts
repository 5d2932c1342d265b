import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import { toLine } from "@/geo/trail/trailSmoothing";
import { cut, pieceAt, type TrailPiece } from "./trailFeatures";

/** Progress along a trail. */
export interface Remainder {
  /** Number of the piece that the user is on. */
  userPiece: number;
  destination: TrailEnd;
  /**
   * That piece, cut at the user, and the next one. The next one is drawn twice, because the map may
   * apply new filters and new data in different frames, which would leave a gap for a moment.
   */
  near: GeoJSON.FeatureCollection;
}

export function remainderOf(
  pieces: readonly TrailPiece[],
  { index, t }: TrailProjection,
  destination: TrailEnd,
): Remainder {
  const at = index + t;
  const userPiece = pieceAt(at);
  const toEnd = destination === "end";
  const next = toEnd ? userPiece + 1 : userPiece - 1;
  const features = pieces.flatMap(({ piece, from, to, line, feature }) => {
    if (piece !== userPiece && piece !== next) return [];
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
  return { userPiece, destination, near: { type: "FeatureCollection", features } };
}

/** Part of a piece that ends at the user: dots and dashes are placed from its start, so they don't move. */
function partOf(feature: GeoJSON.Feature, line: TrailPiece["line"], from: number, user: number) {
  const places = from < user ? cut(line, from, user) : cut(line, user, from).toReversed();
  const coordinates = from === user ? [] : toLine(places);
  return { ...feature, geometry: { type: "LineString" as const, coordinates } };
}

const SOLID: ExpressionSpecification = ["!", ["get", "dashed"]];
const DASHED: ExpressionSpecification = ["get", "dashed"];
const PASSED: ExpressionSpecification = ["has", "passed"];
const AHEAD: ExpressionSpecification = ["!", PASSED];

/** Layer filters for the features of `near`. */
export const NEAR_FILTERS = {
  solidAhead: ["all", SOLID, AHEAD],
  solidPassed: ["all", SOLID, PASSED],
  dashedAhead: ["all", DASHED, AHEAD],
  dashedPassed: ["all", DASHED, PASSED],
} satisfies Record<string, ExpressionSpecification>;

const ALL: ExpressionSpecification = ["literal", true];

function aheadAndPassed(
  userPiece: number,
  destination: TrailEnd | undefined,
): [ahead: ExpressionSpecification, passed: ExpressionSpecification] {
  const isHigher: ExpressionSpecification = [">", ["get", "piece"], userPiece];
  const isLower: ExpressionSpecification = ["<", ["get", "piece"], userPiece];
  return destination === "end" ? [isHigher, isLower] : [isLower, isHigher];
}

/** Filters for the layers that draw whole pieces. */
export function pieceFilters(userPiece: number | undefined, destination: TrailEnd | undefined) {
  const [ahead, passed] =
    userPiece === undefined ? [ALL, ALL] : aheadAndPassed(userPiece, destination);
  return {
    solid: SOLID,
    solidAhead: ["all", SOLID, ahead],
    solidPassed: ["all", SOLID, passed],
    dashedAhead: ["all", DASHED, ahead],
    dashedPassed: ["all", DASHED, passed],
  } satisfies Record<string, ExpressionSpecification>;
}
