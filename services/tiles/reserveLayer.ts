/*
 * Adds generated nature reserves to a tile. The map is divided into the tiles of one fixed zoom,
 * and each of these yields one ring or none. The ring depends on nothing but that tile's column
 * and row, not on the tile being drawn, so neighbours that both show a reserve start from the same
 * shape.
 */
import { chances } from "../earth/chance.ts";
import { grown, mapWidthM, tilesIn, type Point } from "../earth/mercator.ts";
import { roughen } from "../earth/rough.ts";
import { surroundings } from "../streets/urbanity.ts";
import type { TileWriter } from "./TileWriter.ts";

/** Each tile of this zoom has at most one generated nature reserve. */
const ROOM_ZOOM = 9;
const FROM_ZOOM = 6;
const SHARE = 0.55;
const LARGEST_M = 9000;

const CORNERS = 24;

function outline(x: number, y: number): Point[] | null {
  const next = chances(x, y, 40);
  const middle: Point = [
    (x + 0.2 + next() * 0.6) / 2 ** ROOM_ZOOM,
    (y + 0.2 + next() * 0.6) / 2 ** ROOM_ZOOM,
  ];
  // The draw comes first, so a loser skips the lookup of its surroundings.
  if (next() > SHARE || surroundings(middle).density > -1) return null;
  const radius = (LARGEST_M * (0.25 + next() * 0.75)) / mapWidthM(middle[1]) / 1.5;
  // The three reaches add up to 0.25 + 0.17 + 0.1 ≈ 0.52, so share stays above 0.48 and the edge
  // can't cross the middle.
  const waves = [2, 3, 5].map((count) => ({ count, reach: 0.5 / count, turn: next() * 7 }));
  return Array.from({ length: CORNERS }, (_, index): Point => {
    const angle = (index / CORNERS) * 2 * Math.PI;
    let share = 1;
    for (const { count, reach, turn } of waves) share += reach * Math.sin(count * angle + turn);
    return [
      middle[0] + Math.cos(angle) * radius * share,
      middle[1] + Math.sin(angle) * radius * share,
    ];
  });
}

export function addReserves(tile: TileWriter) {
  if (tile.z < FROM_ZOOM) return;
  // Also finds reserves whose middle lies outside the tile but whose edge reaches into it.
  const around = grown(tile.box, LARGEST_M / mapWidthM(tile.box.minY));
  for (const [x, y] of tilesIn(around, ROOM_ZOOM)) {
    const ring = outline(x, y);
    if (!ring) continue;
    const edge = roughen(ring, tile.box, 2 ** -tile.z / 60, true);
    tile.area("park", [edge], { class: "nature_reserve" });
  }
}
