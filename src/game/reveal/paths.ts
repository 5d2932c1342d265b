import { pathLengthM, pointAlong, scoredBearing } from "@/game/bearings";
import { type Corner, countryArcExtremes, rayEntryDistanceM } from "@/game/countries/catalogue";
import type { Country } from "@/game/countries/types";
import { angularDiff } from "@/geo/bearings";
import { DEG_PER_RAD, RAD_PER_DEG, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LngLat, LngLatBounds } from "@/platform/map/types";
import type { BearingModel } from "@/rules/types";

/** Segments of a line. */
const PATH_STEPS = 128;
/** Length of a line past a country, as a factor of the distance to its centre. */
const RAY_REACH = 1.6;
/** Latitude limit of the map. */
const MAX_LATITUDE = 85.05;
const MIN_SPAN_DEG = 0.0025;
/** Widest frame that fits an upright phone. */
const MAX_SPAN_DEG = 185;
/** Difference between the bearing and the line on the map above which the curve note is shown. */
const CURVE_NOTE_MIN_DEG = 5;

/** Adds or subtracts 360° so that a longitude is nearest to another one. */
export function nearestLongitude(longitude: number, reference: number): number {
  return longitude + 360 * Math.round((reference - longitude) / 360);
}

/** Wraps a longitude for markers, which need -180 to 180. */
export function markerLngLat([longitude, latitude]: LngLat): LngLat {
  return [nearestLongitude(longitude, 0), Math.max(-90, Math.min(90, latitude))];
}

/** Keeps a line in one piece across the date line: its longitudes may exceed 180°. */
function unwrapLongitudes(positions: readonly LngLat[]): LngLat[] {
  let previous = positions[0]?.[0] ?? 0;
  return positions.map(([longitude, latitude]) => {
    previous = nearestLongitude(longitude, previous);
    return [previous, latitude];
  });
}

/** The positions along a bearing, up to a distance. */
export function bearingPath(
  model: BearingModel,
  from: LatLng,
  bearingDeg: number,
  lengthM: number,
): LngLat[] {
  const positions = Array.from({ length: PATH_STEPS + 1 }, (_, step): LngLat => {
    const point = pointAlong(model, from, bearingDeg, (lengthM * step) / PATH_STEPS);
    return [point.longitude, point.latitude];
  });
  return unwrapLongitudes(positions);
}

export const lineFeature = (positions: LngLat[]): GeoJSON.Feature<GeoJSON.LineString> => ({
  type: "Feature",
  properties: {},
  geometry: { type: "LineString", coordinates: positions },
});

const isOnMap = ([, latitude]: LngLat) => Math.abs(latitude) <= MAX_LATITUDE;

/** Splits a line at the pole, where it leaves the map. */
export function piecesOnMap(path: LngLat[]): LngLat[][] {
  const pieces: LngLat[][] = [[]];
  for (const position of path) {
    if (isOnMap(position)) pieces.at(-1)!.push(position);
    else if (pieces.at(-1)!.length > 0) pieces.push([]);
  }
  return pieces.filter((piece) => piece.length > 1);
}

/** Ends a rhumb line at the edge of the map. */
function untilEdge(path: LngLat[]): LngLat[] {
  const end = path.findIndex((position) => !isOnMap(position));
  return end < 0 ? path : path.slice(0, Math.max(1, end));
}

function pathToCorner(model: BearingModel, from: LatLng, [latitude, longitude]: Corner): LngLat[] {
  const bearingDeg = scoredBearing(model, from.latitude, from.longitude, latitude, longitude);
  return bearingPath(model, from, bearingDeg, pathLengthM(model, from, { latitude, longitude }));
}

/** The outlines of a country, shifted by 360° if necessary to where the line ends. */
function outlinesOf({ c, r }: Country, lineEnd: number): LngLat[][] {
  const middle = nearestLongitude(c[1], lineEnd);
  return r
    .map((ring) => {
      const outline: LngLat[] = [];
      for (let i = 0; i + 1 < ring.length; i += 2) {
        outline.push([nearestLongitude(ring[i + 1]!, middle), ring[i]!]);
      }
      return outline;
    })
    .filter((outline) => outline.length > 2)
    .map((outline) => [...outline, outline[0]!]);
}

/** The outline without the sides along the date line. */
function bordersOf(outline: LngLat[]): LngLat[][] {
  const isCut = ([longitude]: LngLat) => Math.abs(longitude % 360) === 180;
  const borders: LngLat[][] = [[]];
  outline.forEach((corner, i) => {
    const before = outline[i - 1];
    if (before && isCut(before) && isCut(corner)) borders.push([]);
    borders.at(-1)!.push(corner);
  });
  return borders.filter((border) => border.length > 1);
}

interface Aimed {
  model: BearingModel;
  origin: LatLng;
  target: LatLng;
  guessBearing: number;
  actualBearing: number;
  /** Great-circle distance to the target. */
  distanceMeters: number;
  country: Country | null;
}

/** Lines and frame of a guess's map. */
export function revealOf({ model, origin, target, guessBearing, actualBearing, ...aimed }: Aimed) {
  const { distanceMeters, country } = aimed;
  const { latitude, longitude } = origin;
  const lengthM = model === "flat" ? pathLengthM(model, origin, target) : distanceMeters;
  const truePath = bearingPath(model, origin, actualBearing, lengthM);
  const entryM =
    country &&
    rayEntryDistanceM(latitude, longitude, guessBearing, RAY_REACH * lengthM, country, model);
  const ray = bearingPath(model, origin, guessBearing, entryM ?? lengthM);
  const guessPath = model === "flat" ? untilEdge(ray) : ray;
  const outlines = country ? outlinesOf(country, truePath.at(-1)![0]) : [];
  const edges = country && countryArcExtremes(latitude, longitude, country, model);
  return {
    truePath,
    guessPath,
    outlines,
    borders: outlines.flatMap(bordersOf),
    /** Lines from the user to both edges of a country. */
    edgeLines: edges ? [edges.from, edges.to].map((edge) => pathToCorner(model, origin, edge)) : [],
    frame: frameOf(truePath, outlines.flat(), guessPath),
    isCurved: model !== "flat" && looksCurved(truePath, actualBearing),
  };
}

/** Bounds of all parts. If they are too wide for the screen, the later parts are cut off. */
function frameOf(...parts: LngLat[][]): LngLatBounds {
  let [west, east] = spanOf(parts[0]!.map(([longitude]) => longitude));
  for (const [longitude] of parts.flat()) {
    west = Math.min(west, Math.max(longitude, east - MAX_SPAN_DEG));
    east = Math.max(east, Math.min(longitude, west + MAX_SPAN_DEG));
  }
  const [south, north] = spanOf(parts.flat().map(([, latitude]) => latitude));
  return [west, Math.max(south, -MAX_LATITUDE), east, Math.min(north, MAX_LATITUDE)];
}

function spanOf(values: number[]): [from: number, to: number] {
  const from = Math.min(...values);
  const to = Math.max(...values);
  const widening = Math.max(0, MIN_SPAN_DEG - (to - from)) / 2;
  return [from - widening, to + widening];
}

/** Whether the path leaves in another direction than a straight line on the map. */
function looksCurved(path: LngLat[], bearingDeg: number): boolean {
  const [fromLng, fromLat] = path[0]!;
  const [toLng, toLat] = path.at(-1)!;
  const dx = wrapLongitude(toLng - fromLng) * RAD_PER_DEG;
  const dy = mercatorY(toLat) - mercatorY(fromLat);
  if (dx === 0 && dy === 0) return false;
  const onMapDeg = (Math.atan2(dx, dy) * DEG_PER_RAD + 360) % 360;
  return angularDiff(onMapDeg, bearingDeg) > CURVE_NOTE_MIN_DEG;
}

function mercatorY(latitude: number): number {
  const clamped = Math.max(-MAX_LATITUDE, Math.min(MAX_LATITUDE, latitude));
  return Math.log(Math.tan(Math.PI / 4 + (clamped * RAD_PER_DEG) / 2));
}
