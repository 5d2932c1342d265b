import { clipRing } from "../earth/clip.ts";
import {
  isInside,
  mapWidthM,
  overlaps,
  tileBox,
  boxOf,
  type Box,
  type Point,
} from "../earth/mercator.ts";
import { isTiny, outlinesIn } from "../earth/shores.ts";
import { RIVER_WIDTHS_M } from "../earth/waters.ts";
import type { TileWriter } from "./TileWriter.ts";

/** Map engines draw at most 500 rings of one area. */
const MOST_ISLANDS = 480;

/** Smaller than the margin of the water, so that their edges don't coincide. */
const LAND_MARGIN = 1 / 40;

/** Rivers of each rank are shown from this zoom on. */
const RIVERS_FROM_ZOOM = [3, 6, 8, 10];

/** From this zoom on, rivers are areas instead of lines. */
const BANKS_FROM_ZOOM = 12;

function corners({ minX, minY, maxX, maxY }: Box): Point[] {
  return [
    [minX, minY],
    [maxX, minY],
    [maxX, maxY],
    [minX, maxY],
  ];
}

/** Widens a line to an area. */
function ribbon(line: Point[], half: number): Point[] {
  const bank = (side: number) =>
    line.map(([x, y], index): Point => {
      const from = line[Math.max(0, index - 1)]!;
      const to = line[Math.min(line.length - 1, index + 1)]!;
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
      const scale = (side * half) / (Math.hypot(dx, dy) || 1);
      return [x - dy * scale, y + dx * scale];
    });
  return [...bank(1), ...bank(-1).reverse()];
}

/** Adds sea, lakes, rivers and borders. The land is a hole in the sea. */
export function addOutlines(tile: TileWriter, x: number, y: number) {
  const { z } = tile;
  const { land, lakes, islands, borders, rivers } = outlinesIn(tileBox(z, x, y, 0.1), z);
  const speck = 2 ** -z / 200;
  const landBox = tileBox(z, x, y, LAND_MARGIN);
  const shores = land
    .flatMap((ring) => clipRing(ring, landBox))
    .filter((ring) => !isTiny(ring, speck))
    .sort((a, b) => b.length - a.length);
  tile.area("water", [corners(tile.box), ...shores.slice(0, MOST_ISLANDS)], { class: "ocean" });
  for (const lake of lakes) {
    if (isTiny(lake, speck)) continue;
    const reach = boxOf(lake);
    const inside = islands.filter(
      (ring) => !isTiny(ring, speck) && overlaps(reach, boxOf(ring)) && isInside(ring[0]!, [lake]),
    );
    tile.area("water", [lake, ...inside], { class: "lake" });
  }
  const metre = 1 / mapWidthM((tile.box.minY + tile.box.maxY) / 2);
  rivers.forEach((lines, rank) => {
    if (z < RIVERS_FROM_ZOOM[rank]!) return;
    for (const line of lines) {
      tile.line("waterway", line, { class: "river" });
      if (z < BANKS_FROM_ZOOM) continue;
      tile.area("water", [ribbon(line, (RIVER_WIDTHS_M[rank]! / 2) * metre)], { class: "river" });
    }
  });
  for (const border of borders) {
    tile.line("boundary", border, { admin_level: 2, disputed: 0, maritime: 0 });
  }
}
