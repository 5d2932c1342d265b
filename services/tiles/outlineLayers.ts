import { clipRing } from "../earth/clip.ts";
import { tileBox, type Box, type Point } from "../earth/mercator.ts";
import { isInside, isTiny, outlinesAt } from "../earth/shores.ts";
import type { TileWriter } from "./TileWriter.ts";

/** Readers draw at most 500 rings of one area. */
const MOST_ISLANDS = 480;

/** Somewhat smaller than the water around it: sides that lie on one another are drawn wrongly. */
const LAND_MARGIN = 1 / 40;

function corners({ minX, minY, maxX, maxY }: Box): Point[] {
  return [
    [minX, minY],
    [maxX, minY],
    [maxX, maxY],
    [minX, maxY],
  ];
}

/** Water is what land leaves over. */
export function addOutlines(tile: TileWriter, x: number, y: number) {
  const { land, inlandSeas, borders } = outlinesAt(tile.z, x, y);
  const speck = 2 ** -tile.z / 256;
  const landBox = tileBox(tile.z, x, y, LAND_MARGIN);
  const islands = land
    .map((ring) => clipRing(ring, landBox))
    .filter((ring) => ring.length > 0 && !isTiny(ring, speck));
  const isInSea = (ring: Point[]) => inlandSeas.some((sea) => isInside(...ring[0]!, [sea]));
  const byReach = islands.filter((ring) => !isInSea(ring)).sort((a, b) => b.length - a.length);
  tile.area("water", [corners(tile.box), ...byReach.slice(0, MOST_ISLANDS)], { class: "ocean" });
  for (const sea of inlandSeas) {
    tile.area("water", [sea, ...islands.filter(isInSea)], { class: "lake" });
  }
  for (const border of borders) {
    tile.line("boundary", border, { admin_level: 2, disputed: 0, maritime: 0 });
  }
}
