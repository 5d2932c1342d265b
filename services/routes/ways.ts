import {
  boxOf,
  distanceM,
  grown,
  mapWidthM,
  overlaps,
  type Box,
  type Point,
} from "../earth/mercator.ts";
import { planOf, type StreetClass } from "../streets/district.ts";
import { courseOf, highwaysIn, type Highway, type HighwayClass } from "../streets/highways.ts";
import { DISTRICT, crossing, districtsIn, type District } from "../streets/lattice.ts";
import { takeTurns } from "./takeTurns.ts";

export type WayClass = HighwayClass | StreetClass;

/** A street or road exactly as the map draws it. */
export type Way = {
  class: WayClass;
  points: Point[];
  /** Streets only cross at their points, unlike roads between towns. */
  isStreet: boolean;
};

/** Largest distance from either end of a route at which a road of this class is considered. */
const REACH_KM: Record<HighwayClass, number> = {
  tertiary: 10,
  secondary: 25,
  primary: 80,
  trunk: Infinity,
  motorway: Infinity,
};

/** On longer routes, only the streets around both ends are considered. */
const SHORT_M = 5000;
const AROUND_ENDS_M = 1500;
const DETOUR_M = 700;
const DETOUR = 0.2;

/** Largest detour to the side of the straight line. */
const ASIDE_M = 5000;
const ASIDE = 0.15;

/** Longer routes use every second point of a road, which is at most 2 m off. */
const LONG_M = 100_000;
const LONG_ZOOM = 12;

function middleOf({ level, column, row }: District): Point {
  return crossing(level, (column + 0.5) * DISTRICT, (row + 0.5) * DISTRICT);
}

/** The streets that a route can use. In towns, those near the straight line are enough. */
async function streetsFor(from: Point, to: Point, areaFactor: number): Promise<Way[]> {
  const wholeM = distanceM(from, to);
  const reachM = AROUND_ENDS_M + DETOUR_M;
  const isWithin = (place: Point, times: number) => {
    const [startM, endM] = [distanceM(place, from), distanceM(place, to)];
    if (wholeM > SHORT_M) return Math.min(startM, endM) < reachM * times;
    return startM + endM - wholeM < (2 * DETOUR_M + wholeM * DETOUR) * times;
  };
  const margin = (reachM * areaFactor) / mapWidthM(from[1]);
  const boxes = wholeM > SHORT_M ? [boxOf([from]), boxOf([to])] : [boxOf([from, to])];
  const districts = new Map(
    boxes
      .flatMap((box) => districtsIn(grown(box, margin)))
      .map((district) => [Object.values(district).join(), district]),
  );
  const ways: Way[] = [];
  const turn = takeTurns();
  for (const district of districts.values()) {
    const middle = middleOf(district);
    if (!isWithin(middle, areaFactor)) continue;
    const { density, streets } = planOf(district);
    if (density < 0 || isWithin(middle, Math.sqrt(areaFactor))) {
      for (const street of streets) ways.push({ ...street, isStreet: true });
    }
    await turn();
  }
  return ways;
}

/** The parts of a road that pass through one of the areas. */
function partsWithin(highway: Highway, areas: Box[], zoom?: number): Way[] {
  const parts: Way[] = [];
  let points: Point[] = [];
  const end = () => {
    if (points.length > 1) parts.push({ class: highway.class, points, isStreet: false });
    points = [];
  };
  let from: Point | undefined;
  for (const to of courseOf(highway, zoom)) {
    const step = from && boxOf([from, to]);
    if (step && areas.some((area) => overlaps(area, step))) {
      if (points.length === 0) points.push(from!);
      points.push(to);
    } else {
      end();
    }
    from = to;
  }
  end();
  return parts;
}

async function roadsFor(from: Point, to: Point, areaFactor: number): Promise<Way[]> {
  const wholeM = distanceM(from, to);
  const metre = 1 / mapWidthM(from[1]);
  const around = (points: Point[], reachM: number) => grown(boxOf(points), reachM * metre);
  const trip = around([from, to], (ASIDE_M + ASIDE * wholeM) * areaFactor);
  const zoom = wholeM > LONG_M ? LONG_ZOOM : undefined;
  const ways: Way[] = [];
  const turn = takeTurns();
  for (const kind of Object.keys(REACH_KM) as HighwayClass[]) {
    const reachM = REACH_KM[kind] * 1000 * areaFactor;
    const areas = wholeM < 2 * reachM ? [trip] : [around([from], reachM), around([to], reachM)];
    for (const highway of new Set(areas.flatMap((area) => highwaysIn(area, [kind])))) {
      ways.push(...partsWithin(highway, areas, zoom));
      await turn();
    }
  }
  return ways;
}

/** All ways that can be part of the quickest route between two places. */
export async function waysBetween(from: Point, to: Point, areaFactor: number): Promise<Way[]> {
  const streets = await streetsFor(from, to, areaFactor);
  return [...streets, ...(await roadsFor(from, to, areaFactor))];
}
