import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { brotliDecompressSync } from "node:zlib";
import { feature, mesh } from "topojson-client";
import type { GeometryCollection, Topology } from "topojson-specification";
import { boxOf, isInside, overlaps, toMap, type Point } from "./mercator.ts";

/** Outlines near the date line are repeated on the other side of the map. */
const WORLD = { minX: -0.1, minY: 0, maxX: 1.1, maxY: 1 };

/** A y beyond the southern edge of the map. */
const FAR_SOUTH = 1.2;

function shifted(points: Point[], by: number): Point[] {
  return by === 0 ? points : points.map(([x, y]) => [x + by, y]);
}

/**
 * Continues a line past x = 0 or 1 where it crosses the date line, instead of jumping to the other
 * side.
 */
function unwrap(line: Point[]): Point[] {
  let turns = 0;
  return line.map((point, index) => {
    const step = index === 0 ? 0 : point[0] - line[index - 1]![0];
    if (Math.abs(step) > 0.5) turns -= Math.sign(step);
    return turns === 0 ? point : [point[0] + turns, point[1]];
  });
}

function copies(points: Point[]): Point[][] {
  const { minX, maxX, minY, maxY } = boxOf(points);
  return [-1, 0, 1]
    .filter((by) => overlaps(WORLD, { minX: minX + by, maxX: maxX + by, minY, maxY }))
    .map((by) => shifted(points, by));
}

/** Closes a ring. A shore that goes around the world (Antarctica's) is closed south of the map. */
function closeRing(ring: Point[]): Point[][] {
  const turns = Math.round(ring.at(-1)![0] - ring[0]![0]);
  if (turns === 0) return copies(ring.slice(0, -1));
  const around = [-1, 0, 1].flatMap((by) => shifted(ring.slice(0, -1), by * turns));
  around.push([around.at(-1)![0], FAR_SOUTH], [around[0]![0], FAR_SOUTH]);
  return [around];
}

/** Whether a point lies on the 180° meridian, along which the source data cuts countries in two. */
const isOnDateLine = ([x]: Point) => Math.abs(x - Math.round(x)) < 1e-9;

/** Joins the parts of land that were cut along the date line. */
function joinParts(parts: Point[][]): Point[][] {
  const open: Point[][] = [];
  for (const part of parts) {
    const isBeyond = part.find((point) => !isOnDateLine(point))![0] < 0.5;
    const ring = part.map((point): Point => {
      if (isOnDateLine(point)) return [1, point[1]];
      return isBeyond ? [point[0] + 1, point[1]] : point;
    });
    const first = ring.findIndex(([x], at) => x === 1 && ring.at(at - 1)![0] === 1);
    let chain: Point[] = [];
    for (const point of [...ring.slice(first), ...ring.slice(0, first)]) {
      if (point[0] === 1 && chain.at(-1)?.[0] === 1) {
        if (chain.length > 1) open.push(chain);
        chain = [];
      }
      chain.push(point);
    }
    if (chain.length > 1) open.push(chain);
  }
  const whole: Point[][] = [];
  const gap = (a: Point[], b: Point[]) => Math.abs(a.at(-1)![1] - b[0]![1]);
  for (let ring = open.pop(); ring; ring = open.pop()) {
    for (;;) {
      const next = open.toSorted((a, b) => gap(ring!, a) - gap(ring!, b))[0];
      if (!next || gap(ring, ring) <= gap(ring, next)) break;
      ring = [...ring, ...next.slice(1)];
      open.splice(open.indexOf(next), 1);
    }
    whole.push(ring);
  }
  return whole;
}

type Atlas = Topology<{ land: GeometryCollection; countries: GeometryCollection }>;

/** Reads Natural Earth's coasts and borders, which are accurate to about a kilometre. */
function readAtlas(): Atlas {
  const file = createRequire(import.meta.url).resolve("world-atlas/countries-10m.json");
  const { transform, ...atlas } = JSON.parse(readFileSync(file, "utf8")) as Atlas;
  const [scaleX, scaleY] = transform!.scale;
  const [startX, startY] = transform!.translate;
  for (const arc of atlas.arcs) {
    let x = 0;
    let y = 0;
    arc.forEach((step, index) => {
      x += step[0]!;
      y += step[1]!;
      arc[index] = toMap(x * scaleX + startX, y * scaleY + startY);
    });
  }
  return atlas;
}

/** Delta-encoded lines: each point is the difference from the previous one, as integers. */
type Packed = number[];

/** A unit of the packed lines. */
const DEGREES = 1 / 500;

function unpack(line: Packed): Point[] {
  const points: Point[] = [];
  let longitude = 0;
  let latitude = 0;
  for (let at = 0; at < line.length; at += 2) {
    longitude += line[at]! * DEGREES;
    latitude += line[at + 1]! * DEGREES;
    points.push(toMap(longitude, latitude));
  }
  return unwrap(points);
}

type Waters = { lakes: Packed[]; islands: Packed[]; rivers: Packed[][] };

/** Reads GSHHG's lakes and rivers from the file that scripts/make-waters.py makes. */
function readWaters(): Waters {
  const file = new URL("./data/waters.br", import.meta.url);
  return JSON.parse(brotliDecompressSync(readFileSync(file)).toString()) as Waters;
}

export type Outlines = {
  /** Shores of the sea, with land inside. */
  land: Point[][];
  /** Shores of lakes, with water inside. */
  lakes: Point[][];
  /** Shores of islands in lakes. */
  islands: Point[][];
  borders: Point[][];
  /** Rivers by rank, the largest first. */
  rivers: Point[][][];
};

export function readOutlines(): Outlines {
  const atlas = readAtlas();
  const waters = readWaters();
  const polygons = feature(atlas, atlas.objects.land).features.flatMap(({ geometry }) =>
    geometry.type === "MultiPolygon" ? (geometry.coordinates as Point[][][]) : [],
  );
  // Holes in the land are inland waters, which GSHHG has as lakes. Their islands are not shores of
  // the sea.
  const inland = polygons.flatMap(([, ...holes]) => holes);
  const shores = polygons.flatMap(([shore]) => (isInside(shore![0]!, inland) ? [] : [shore!]));
  const isCut = (shore: Point[]) =>
    shore.some((point, at) => at > 0 && isOnDateLine(point) && isOnDateLine(shore[at - 1]!));
  const [cut = [], whole = []] = [true, false].map((is) =>
    shores.filter((shore) => isCut(shore) === is),
  );
  const borders = mesh(atlas, atlas.objects.countries, (a, b) => a !== b).coordinates as Point[][];
  const shoresOf = (lines: Packed[]) => lines.flatMap((line) => copies(unpack(line)));
  return {
    land: [
      ...whole.flatMap((shore) => closeRing(unwrap(shore))),
      ...joinParts(cut).flatMap(copies),
    ],
    lakes: shoresOf(waters.lakes),
    islands: shoresOf(waters.islands),
    borders: borders.flatMap((line) => copies(unwrap(line))),
    rivers: waters.rivers.map(shoresOf),
  };
}
