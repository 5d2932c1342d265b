/*
 * Computes made-up geocaches from their numbers alone, so a cache found by area equals the one
 * looked up by number. The globe is cut into rows of latitude, each with its own count of columns,
 * and a number packs row and column. cachesAround lists the cells near a place and has cacheOf
 * build each one; it checks no distances, so some caches may lie outside the circle.
 */
import { chances, pick } from "../earth/chance.ts";

/** Cells of about 1.6 km with one cache each, so that a radius of 10 km holds some 120 caches. */
const CELL_DEG = 0.0145;
/**
 * The step between rows in cache numbers, 24828; no row has more columns, so two cells never share
 * a number.
 */
const MAX_COLUMNS = Math.ceil(360 / CELL_DEG);

/** First letters of each node's cache codes. */
export const NODES = { one: "SA", two: "SB" } as const;
export type NodeName = keyof typeof NODES;

const KINDS =
  "Traditional Traditional Traditional Traditional Traditional Traditional Traditional Multi Multi Quiz Quiz Virtual Webcam Event Moving Own Other";
const SIZES = "nano micro micro small small small regular regular large xlarge none other";
const FIRST = "Old Hidden Quiet Mossy Crooked Lost Windy Little Stony Forgotten Foggy Sunny";
const SECOND =
  "Mill Bridge Well Tower Oak Quarry Chapel Spring Meadow Kiln Signpost Ford Orchard Bench Viewpoint";
const OWNERS = "mossfinder Anna&Ben trailmouse Old_Compass Wegwarte NightOwl";

export interface Cache {
  number: number;
  lat: number;
  lng: number;
  name: string;
  kind: string;
  size: string;
  difficulty: number;
  terrain: number;
  owner: string;
  finds: number;
  nodes: readonly NodeName[];
  /** In OKAPI's words. */
  status: string;
}

/**
 * Fewer columns towards the poles keep cells about equally wide: 24828 at the equator, half that
 * at 60°.
 */
const columnsAt = (row: number) =>
  Math.max(
    1,
    Math.round((360 * Math.cos(((row + 0.5) * CELL_DEG - 90) * (Math.PI / 180))) / CELL_DEG),
  );

function listedOn(luck: number): readonly NodeName[] {
  if (luck < 0.25) return ["one", "two"];
  return luck < 0.65 ? ["one"] : ["two"];
}

/** Made-up difficulty or terrain rating, 1 to 5 in half steps; high ones are rare. */
const rating = (luck: number) => 1 + Math.floor(luck ** 2 * 9) / 2;

/** The cache with this number; always the same one. */
export function cacheOf(number: number): Cache {
  const row = Math.floor(number / MAX_COLUMNS);
  const column = number % MAX_COLUMNS;
  // Each field takes the next draw in order, so adding or moving a call changes the fields after
  // it.
  const next = chances(number, 20);
  return {
    number,
    lat: Math.min(90, (row + next()) * CELL_DEG - 90),
    lng: ((column + next()) / columnsAt(row)) * 360 - 180,
    name: `${pick(FIRST.split(" "), next())} ${pick(SECOND.split(" "), next())}`,
    kind: pick(KINDS.split(" "), next()),
    size: pick(SIZES.split(" "), next()),
    difficulty: rating(next()),
    terrain: rating(next()),
    owner: pick(OWNERS.split(" "), next()),
    finds: Math.floor(next() ** 3 * 400),
    nodes: listedOn(next()),
    status: pick(
      [...Array.from({ length: 18 }, () => "Available"), "Temporarily unavailable", "Archived"],
      next(),
    ),
  };
}

/** The caches of all cells that the circle may touch. */
export function cachesAround(lat: number, lng: number, radiusKm: number): Cache[] {
  const reachRows = Math.ceil(radiusKm / (CELL_DEG * 111));
  const middle = Math.floor((lat + 90) / CELL_DEG);
  const caches: Cache[] = [];
  for (let row = middle - reachRows; row <= middle + reachRows; row++) {
    if (row < 0 || row * CELL_DEG >= 180) continue;
    const columns = columnsAt(row);
    const widthKm = (columns > 1 ? 40_000 / columns : 0) * Math.cos((lat * Math.PI) / 180) || 1;
    // Capped so that the 2 * reach + 1 columns fit in the row; otherwise a cache near a pole could
    // be listed twice.
    const reach = Math.min(Math.ceil(radiusKm / widthKm) + 1, Math.floor((columns - 1) / 2));
    const from = Math.floor(((lng + 180) / 360) * columns) - reach;
    for (let column = from; column <= from + 2 * reach; column++) {
      // Adding columns first keeps the remainder from going negative across the date line: column
      // -3 of 24828 becomes 24825.
      caches.push(cacheOf(row * MAX_COLUMNS + ((column + columns) % columns)));
    }
  }
  return caches;
}
