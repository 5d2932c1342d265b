import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { TrailEnd, TrailProjection } from "@/geo/trail/trailProjection";
import { toLine } from "@/geo/trail/trailSmoothing";
import { cut, pieceAt, type TrailPiece } from "./trailPieces";

/** What is still ahead of the user. */
export interface Remainder {
  /** The piece on which the user is. */
  here: number;
  destination: TrailEnd;
  /**
   * That piece, cut at the user. The next one is with it: when the user comes to it, the trail's own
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

/** It ends at the user: dots, which are counted from its start, stay where they are. */
function partOf(feature: GeoJSON.Feature, line: TrailPiece["line"], from: number, user: number) {
  const places = from < user ? cut(line, from, user) : cut(line, user, from).toReversed();
  const coordinates = from === user ? [] : toLine(places);
  return { ...feature, geometry: { type: "LineString" as const, coordinates } };
}

const SOLID: ExpressionSpecification = ["!", ["get", "dashed"]];
const DASHED: ExpressionSpecification = ["get", "dashed"];
const PASSED: ExpressionSpecification = ["has", "passed"];
const AHEAD: ExpressionSpecification = ["!", PASSED];

/** Of the cut piece on which the user is. */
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

/** Which whole pieces the layers of a trail draw. */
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
