/*
 * Checks finished tiles by decoding them again, as a map would. The vector tiles are tested for
 * closed buildings of plausible width and for streets that meet those of the next tile. The
 * terrain picture is unpacked by hand and compared with the heights from the elevation service, so
 * the two can't drift apart unnoticed.
 */
import { inflateSync } from "node:zlib";
import { VectorTile } from "@mapbox/vector-tile";
import { PbfReader } from "pbf";
import { describe, expect, it } from "vitest";
import { toLatitude, toLongitude, toMap } from "../earth/mercator.ts";
import { elevation } from "../elevation.ts";
import { makeTile } from "./makeTile.ts";
import { makeTerrain } from "./terrain.ts";

const ZURICH = { longitude: 8.54, latitude: 47.37 };

/**
 * Scales the map position, which runs from 0 to 1, to the column and row of the tile that contains
 * the place.
 */
function tileAt({ longitude, latitude }: typeof ZURICH, z: number): [number, number, number] {
  const [x, y] = toMap(longitude, latitude);
  return [z, Math.floor(x * 2 ** z), Math.floor(y * 2 ** z)];
}

function read(z: number, x: number, y: number) {
  return new VectorTile(new PbfReader(makeTile(z, x, y))).layers;
}

describe("a map tile", () => {
  it("holds closed shapes of a sensible size", () => {
    const { building, water, transportation } = read(...tileAt(ZURICH, 14));
    expect(transportation!.length).toBeGreaterThan(3);
    expect(water!.length).toBeGreaterThan(0);
    expect(building!.length).toBeGreaterThan(300);
    for (let index = 0; index < building!.length; index++) {
      const [outline] = building!.feature(index).loadGeometry();
      // A tile is 4096 units wide, so 150 m of 1.65 km are about 372 units, close to the limit
      // below.
      const xs = outline!.map(({ x }) => x);
      expect(outline!.at(-1)).toEqual(outline![0]);
      // A tile is 1.65 km wide here; no house is wider than 150 m.
      expect(Math.max(...xs) - Math.min(...xs)).toBeLessThan(370);
    }
  });

  it.each([12, 13, 14])("continues the streets of its neighbour at zoom %i", (z) => {
    const [, x, y] = tileAt(ZURICH, z);
    // Heights at which the streets of a tile cross a vertical line, in tile units.
    const crossings = (column: number, edge: number) => {
      const streets = read(z, column, y)["transportation"]!;
      const found = new Set<number>();
      for (let index = 0; index < streets.length; index++) {
        for (const line of streets.feature(index).loadGeometry()) {
          line.forEach((to, at) => {
            const from = line[at - 1];
            // Skips the first point and segments with both ends on one side of the edge. What
            // remains has two different x values, so the division below can't be by zero.
            if (!from || from.x < edge === to.x < edge) return;
            // From x = 4090 to 4110, the edge at 4096 is reached after 6 / 20 = 0.3 of the
            // segment.
            const share = (edge - from.x) / (to.x - from.x);
            found.add(from.y + (to.y - from.y) * share);
          });
        }
      }
      // Crossings within 20 units of a corner are left out. The comparer is needed because sort
      // would otherwise order numbers as text.
      return [...found].filter((place) => place > 20 && place < 4076).sort((a, b) => a - b);
    };
    // The right edge of one tile, 4096, is the left edge of the next, 0.
    const west = crossings(x, 4096);
    const east = crossings(x + 1, 0);
    expect(west.length).toBeGreaterThan(5);
    for (const place of west) {
      // If the neighbour has no crossings, the minimum is Infinity and the test fails.
      expect(Math.min(...east.map((other) => Math.abs(other - place)))).toBeLessThan(16);
    }
  });
});

it("shades the terrain with the heights that the elevation service gives", async () => {
  const [z, x, y] = tileAt({ longitude: 9.9, latitude: 46.5 }, 12);
  const picture = Buffer.from(makeTerrain(z, x, y));
  const start = picture.indexOf("IDAT") + 4;
  // In a PNG, the length of a chunk takes the four bytes before its name, hence eight bytes before
  // its data.
  const rows = inflateSync(picture.subarray(start, start + picture.readUInt32BE(start - 8)));
  for (const [column, row] of [
    [0, 0],
    [130, 77],
    [255, 255],
  ] as const) {
    // Each row starts with a filter byte, followed by three bytes per pixel. Column 130 of row 77
    // starts at 77 × 769 + 1 + 390 = 59604.
    const shown = rows.readUIntBE(row * (256 * 3 + 1) + 1 + column * 3, 3) / 256 - 32768;
    // The half pixel matches makeTerrain, which takes heights at the middle of each pixel.
    const latitude = toLatitude((y + (row + 0.5) / 256) / 2 ** z);
    const longitude = toLongitude((x + (column + 0.5) / 256) / 2 ** z);
    const url = `http://localhost/v1/mapzen?locations=${latitude},${longitude}`;
    const answer = (await elevation(new Request(url))!.json()) as {
      results: { elevation: number }[];
    };
    expect(Math.abs(answer.results[0]!.elevation - shown)).toBeLessThan(0.1);
    // Two services that both returned zero would pass the comparison above, but not this.
    expect(shown).toBeGreaterThan(1000);
  }
});
