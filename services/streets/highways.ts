import Delaunator from "delaunator";
import { chance } from "../earth/chance.ts";
import { citiesIn, townRadiusM, type City } from "../earth/cities.ts";
import { landMask } from "../earth/landMask.ts";
import {
  distanceM,
  boxOf,
  grown,
  mapWidthM,
  overlaps,
  tileBox,
  tilesIn,
  type Box,
  type Point,
} from "../earth/mercator.ts";

export const HIGHWAY_CLASSES = ["motorway", "trunk", "primary", "secondary", "tertiary"] as const;

export type HighwayClass = (typeof HIGHWAY_CLASSES)[number];

/** A road between two towns, with its ends on the map. */
export type Highway = {
  id: number;
  class: HighwayClass;
  from: City;
  to: City;
  a: Point;
  b: Point;
  box: Box;
};

type Kind = {
  class: HighwayClass;
  /** Towns of at least this size are joined with their nearest neighbours. */
  people: number;
  longestKm: number;
  /** Wider water than this is not crossed by a bridge. */
  bridgeM: number;
  /** Distance at which the road passes a town's centre, in radii of the town. */
  aside: number;
  /** Largest number of roads from one town. */
  most: number;
  /** Roads are generated for a whole tile of this zoom. */
  zoom: number;
};

const KINDS: Kind[] = [
  {
    class: "motorway",
    people: 150_000,
    longestKm: 700,
    bridgeM: 6000,
    aside: 0.75,
    most: 8,
    zoom: 3,
  },
  { class: "trunk", people: 50_000, longestKm: 500, bridgeM: 4000, aside: 0.35, most: 6, zoom: 4 },
  { class: "primary", people: 12_000, longestKm: 250, bridgeM: 1500, aside: 0, most: 5, zoom: 5 },
  { class: "secondary", people: 3_000, longestKm: 100, bridgeM: 800, aside: 0, most: 4, zoom: 6 },
  { class: "tertiary", people: 0, longestKm: 40, bridgeM: 400, aside: 0, most: 4, zoom: 8 },
];

/** Largest sideways bend of a road, as a share of its length. */
const BEND = 0.07;

/** Period of the smaller bends, and their size as a share of it. */
const WINDING_M = 2600;
const WINDING = 0.035;

/**
 * Two towns are not connected if a third one is nearer to both than this share of their distance.
 */
const CLOSER = 0.72;

/** Resolution of the land mask for bridges, as a zoom relative to the tile. */
const SQUARES_LEVEL = 11;

/** A point on land beside the town. */
function aside(city: City, radii: number, isLand: (point: Point) => boolean): Point {
  const distance = (townRadiusM(city) * radii) / mapWidthM(city.y);
  const start = chance(city.x * 2 ** 30, city.y * 2 ** 30) * 8;
  for (let turn = 0; turn < 8 && distance > 0; turn++) {
    const angle = ((start + turn) / 8) * 2 * Math.PI;
    const place: Point = [city.x + Math.cos(angle) * distance, city.y + Math.sin(angle) * distance];
    if (isLand(place)) return place;
  }
  return [city.x, city.y];
}

/** Pairs of neighbouring towns without a third town between them. */
function neighbours(places: Point[], most: number): [number, number][] {
  const { triangles, halfedges } = new Delaunator(Float64Array.from(places.flat()));
  const next = (edge: number, by: number) => triangles[edge - (edge % 3) + ((edge + by) % 3)]!;
  const apart = (a: number, b: number) =>
    Math.hypot(places[a]![0] - places[b]![0], places[a]![1] - places[b]![1]);
  const pairs: [number, number][] = [];
  triangles.forEach((a, edge) => {
    const twin = halfedges[edge]!;
    if (twin > edge) return;
    const b = next(edge, 1);
    const length = apart(a, b) * CLOSER;
    const isDetour = [edge, twin].some((side) => {
      if (side < 0) return false;
      const third = next(side, 2);
      return apart(a, third) < length && apart(b, third) < length;
    });
    if (!isDetour) pairs.push([a, b]);
  });
  // The shortest first, so that the limit for each town keeps the nearest neighbours.
  pairs.sort((one, other) => apart(...one) - apart(...other));
  const roads = new Uint8Array(places.length);
  return pairs.filter((pair) => {
    if (pair.some((town) => roads[town]! >= most)) return false;
    for (const town of pair) roads[town]!++;
    return true;
  });
}

/** Distance between the points of a road at the highest zoom. */
const FINEST_STEP_M = 80;
const FINEST_ZOOM = 13;

/** Cached, since neighbouring districts need the same roads. */
const courses = new Map<Highway, Point[]>();
const POINTS_KEPT = 250_000;
let pointsKept = 0;

/** The points of a road with the detail of a zoom; the same for every tile and route. */
export function courseOf(highway: Highway, z = FINEST_ZOOM): Point[] {
  if (z < FINEST_ZOOM) return bend(highway, z);
  let course = courses.get(highway);
  if (!course) {
    course = bend(highway, z);
    if (pointsKept > POINTS_KEPT) {
      courses.clear();
      pointsKept = 0;
    }
    courses.set(highway, course);
    pointsKept += course.length;
  }
  return course;
}

function bend({ id, a, b }: Highway, z: number): Point[] {
  const along = [b[0] - a[0], b[1] - a[1]] as const;
  const wholeM = distanceM(a, b);
  const windings = Math.max(1, Math.round(wholeM / WINDING_M));
  const bends = [1, 2, 3].map((count) => ((chance(id, count) - 0.5) * 2 * BEND) / count);
  // A power of two, so that the points of lower zooms are a subset of those of higher ones.
  const coarser = 2 ** Math.max(0, FINEST_ZOOM - z);
  const steps = 2 ** Math.max(1, Math.ceil(Math.log2(wholeM / FINEST_STEP_M / coarser)));
  const points: Point[] = [];
  for (let step = 0; step <= steps; step++) {
    const share = step / steps;
    let offset =
      (WINDING / windings) * Math.sin(2 * Math.PI * windings * share) * Math.sin(7 * share + id);
    bends.forEach((bend, index) => (offset += bend * Math.sin(Math.PI * (index + 1) * share)));
    points.push([
      a[0] + along[0] * share - along[1] * offset,
      a[1] + along[1] * share + along[0] * offset,
    ]);
  }
  return points;
}

function crossesWater(highway: Highway, kind: Kind, isLand: (point: Point) => boolean): boolean {
  const course = courseOf(highway, kind.zoom + 5);
  const stepM = distanceM(highway.a, highway.b) / (course.length - 1);
  let waterM = 0;
  return course.some((point) => {
    waterM = isLand(point) ? 0 : waterM + stepM;
    return waterM > Math.max(kind.bridgeM, 1.5 * stepM);
  });
}

/** Generates the roads of a class for one tile. */
function build(kind: Kind, x: number, y: number): Highway[] {
  const area = tileBox(kind.zoom, x, y);
  const narrowestM = Math.min(mapWidthM(area.minY), mapWidthM(area.maxY));
  const margin = Math.min(0.25, (kind.longestKm * 1000) / narrowestM);
  const around = grown(area, margin);
  const towns = citiesIn(around).filter(({ population }) => population >= kind.people);
  if (towns.length < 3) return [];
  const isLand = landMask(around, kind.zoom - 1, kind.zoom + SQUARES_LEVEL);
  const places = towns.map((city) => aside(city, kind.aside, isLand));
  const greater = KINDS[KINDS.indexOf(kind) - 1];
  const highways: Highway[] = [];
  for (const pair of neighbours(places, kind.most)) {
    // Ordered, so that every tile generates the same road.
    const [from, to] = pair.sort((left, right) => places[left]![0] - places[right]![0]);
    const hasGreater = pair.every(
      (town) => towns[town]!.population >= (greater?.people ?? Infinity),
    );
    if (hasGreater && (kind.aside > 0 || greater?.aside === 0)) continue;
    const [a, b] = [places[from]!, places[to]!];
    const reach = Math.hypot(a[0] - b[0], a[1] - b[1]) * BEND * 1.5;
    const box = grown(boxOf([a, b]), reach);
    if (!overlaps(box, area) || distanceM(a, b) > kind.longestKm * 1000) continue;
    const id = chance(a[0] * 2 ** 30, a[1] * 2 ** 30, b[0] * 2 ** 30, b[1] * 2 ** 30) * 2 ** 32;
    const highway = { id, class: kind.class, from: towns[from]!, to: towns[to]!, a, b, box };
    if (!crossesWater(highway, kind, isLand)) highways.push(highway);
  }
  return highways;
}

const known = new Map<string, Highway[]>();

/** The roads between towns that may pass through a box, the greatest first. */
export function highwaysIn(box: Box, classes: readonly HighwayClass[]): Highway[] {
  const found = new Map<number, Highway>();
  for (const kind of KINDS) {
    if (!classes.includes(kind.class)) continue;
    for (const [x, y] of tilesIn(box, kind.zoom)) {
      const key = `${kind.class}/${x}/${y}`;
      const highways = known.get(key) ?? build(kind, x, y);
      known.set(key, highways);
      for (const highway of highways) {
        if (overlaps(highway.box, box)) found.set(highway.id, highway);
      }
    }
  }
  return [...found.values()];
}
