import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { feature, mesh } from "topojson-client";
import type { GeometryCollection, Topology } from "topojson-specification";
import { boxOf, overlaps, toMap, type Point } from "./mercator.ts";

type LngLat = number[];

/** Land stands once more on both sides of the map, so that no tile ends at the date line. */
const WORLD = { minX: -0.5, minY: 0, maxX: 1.5, maxY: 1 };

/** Below the south pole's end of the map. */
const FAR_SOUTH = 1.2;

/** Follows a line over the date line instead of jumping to the other side of the map. */
function unwrap(line: LngLat[]): Point[] {
  let turns = 0;
  return line.map(([longitude, latitude], index) => {
    const step = index === 0 ? 0 : longitude! - line[index - 1]![0]!;
    if (Math.abs(step) > 180) turns -= Math.sign(step);
    const [x, y] = toMap(longitude!, latitude!);
    return [x + turns, y];
  });
}

function shifted(points: Point[], by: number): Point[] {
  return points.map(([x, y]) => [x + by, y]);
}

function copies(points: Point[]): Point[][] {
  return [-1, 0, 1].map((by) => shifted(points, by)).filter((copy) => overlaps(WORLD, boxOf(copy)));
}

/** A shore that runs once around the world encloses the pole. */
function closeRing(line: LngLat[]): Point[][] {
  const ring = unwrap(line);
  const turns = Math.round(ring.at(-1)![0] - ring[0]![0]);
  if (turns === 0) return copies(ring.slice(0, -1));
  const around = [-1, 0, 1].flatMap((by) => shifted(ring.slice(0, -1), by * turns));
  around.push([around.at(-1)![0], FAR_SOUTH], [around[0]![0], FAR_SOUTH]);
  return [around];
}

export type Outlines = {
  /** Shores of the sea, with land inside. */
  land: Point[][];
  /** Shores of seas without a way to the ocean, with water inside. */
  inlandSeas: Point[][];
  borders: Point[][];
};

/** Natural Earth's coasts and borders, good to about a kilometre. */
export function readOutlines(): Outlines {
  const file = createRequire(import.meta.url).resolve("world-atlas/countries-10m.json");
  const atlas = JSON.parse(readFileSync(file, "utf8")) as Topology<{
    land: GeometryCollection;
    countries: GeometryCollection;
  }>;
  const polygons = feature(atlas, atlas.objects.land).features.flatMap(({ geometry }) =>
    geometry.type === "MultiPolygon" ? geometry.coordinates : [],
  );
  const borders = mesh(atlas, atlas.objects.countries, (a, b) => a !== b).coordinates;
  return {
    land: polygons.flatMap(([shore]) => closeRing(shore!)),
    inlandSeas: polygons.flatMap(([, ...seas]) => seas.flatMap(closeRing)),
    borders: borders.flatMap((line) => copies(unwrap(line))),
  };
}
