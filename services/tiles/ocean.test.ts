/*
 * Compares the sea in finished tiles with the land mask. Each tile is encoded, decoded again and
 * cut into triangles by earcut, so that faults from rounding and crossing rings show up as they
 * would on a map. A grid of sample points then counts where the two disagree.
 */
import { VectorTile } from "@mapbox/vector-tile";
import earcut from "earcut";
import { PbfReader } from "pbf";
import { expect, it } from "vitest";
import { landMask } from "../earth/landMask.ts";
import { tileBox } from "../earth/mercator.ts";
import { addOutlines } from "./outlineLayers.ts";
import { TileWriter } from "./TileWriter.ts";

const EXTENT = 4096;

type Triangle = [number, number, number, number, number, number];

/** The triangles with which map engines fill the sea. */
function seaOf(z: number, x: number, y: number): Triangle[] {
  const tile = new TileWriter(z, x, y);
  addOutlines(tile, x, y);
  const rings = new VectorTile(new PbfReader(tile.toBytes())).layers["water"]!.feature(
    0,
  ).loadGeometry();
  const places = rings.flat().flatMap((point) => [point.x, point.y]);
  let count = 0;
  // Earcut expects the index of the first point of each hole: rings of 5, 4 and 6 points give 5
  // and 9.
  const holes = rings.slice(0, -1).map((ring) => (count += ring.length));
  const corners = earcut(places, holes).flatMap((at) => [places[2 * at]!, places[2 * at + 1]!]);
  return Array.from(
    { length: corners.length / 6 },
    (_, i) => corners.slice(6 * i, 6 * i + 6) as Triangle,
  );
}

function holds([ax, ay, bx, by, cx, cy]: Triangle, px: number, py: number): boolean {
  const sides = [
    (bx - ax) * (py - ay) - (by - ay) * (px - ax),
    (cx - bx) * (py - by) - (cy - by) * (px - bx),
    (ax - cx) * (py - cy) - (ay - cy) * (px - cx),
  ];
  // Either direction of the triangle is accepted. A point exactly on a side gives 0 and counts as
  // outside.
  return sides.every((side) => side > 0) || sides.every((side) => side < 0);
}

/** Tiles with islands in lakes, divided shores, or straits that rounding closes. */
it.each([
  [3, 1, 1],
  [3, 2, 2],
  [3, 5, 2],
  [4, 5, 3],
  [4, 10, 5],
  [5, 19, 8],
  [5, 20, 11],
  [5, 25, 15],
  [5, 28, 11],
])("the sea of tile %i/%i/%i covers no land", (z, x, y) => {
  // Samples lie in the middle of the cells, the first one 32 units from the tile's edges.
  const GRID = 64;
  const isLand = landMask(tileBox(z, x, y), z, z + 6, "sea");
  const sea = seaOf(z, x, y);
  let wrong = 0;
  for (let row = 0.5; row < GRID; row++) {
    for (let column = 0.5; column < GRID; column++) {
      const isSea = sea.some((triangle) =>
        holds(triangle, (column / GRID) * EXTENT, (row / GRID) * EXTENT),
      );
      // Equal answers are the error, so both covered land and missing sea count. Of 4096 samples,
      // at most 32 may be wrong.
      if (isSea === isLand([(x + column / GRID) / 2 ** z, (y + row / GRID) / 2 ** z])) wrong++;
    }
  }
  // Not 0, since coasts are simplified.
  expect(wrong / GRID ** 2).toBeLessThan(0.008);
});
