/*
 * Sends requests to the directions handler and checks the routes against the streets drawn on the
 * map tiles. The tiles are decoded into lines once and kept, since neighbouring points of a route
 * mostly need the same one. Other cases cover the starting direction and requests that have no
 * route or make no sense.
 */
import { VectorTile } from "@mapbox/vector-tile";
import { PbfReader } from "pbf";
import { expect, test, vi } from "vitest";
import { mapWidthM, toMap, type Point } from "../earth/mercator.ts";
import { nearestOn } from "../earth/nearest.ts";
import { makeTile } from "../tiles/makeTile.ts";
import { routes } from "./service.ts";

/**
 * Queries give the latitude first, while the coordinates in a reply start with the longitude.
 */
const ZURICH = "47.37,8.54";
const BESIDE = "47.378,8.552";

type Route = { coordinates: [number, number][]; distanceM: number; durationS: number };

async function ask(profile: string, from: string, to: string, more = "") {
  const query = `profile=${profile}&from=${from}&to=${to}${more}`;
  const response = (await routes(new Request(`http://localhost/route?${query}`)))!;
  return {
    status: response.status,
    route: response.ok ? ((await response.json()) as Route) : null,
  };
}

const tiles = new Map<string, Point[][]>();

/** The streets of a map tile. */
function streetsOf(column: number, row: number): Point[][] {
  const key = `${column}/${row}`;
  let lines = tiles.get(key);
  if (!lines) {
    const tile = new VectorTile(new PbfReader(makeTile(14, column, row)));
    const streets = tile.layers["transportation"]!;
    lines = Array.from({ length: streets.length }, (_, index) => streets.feature(index))
      .flatMap((feature) => feature.loadGeometry())
      .map((line) => line.map(({ x, y }): Point => [x, y]));
    tiles.set(key, lines);
  }
  return lines;
}

/** Distance from the nearest street on the map. */
function offStreetM([longitude, latitude]: [number, number]): number {
  // Shares of the map become tile numbers at zoom 14, with the place inside the tile as the
  // fraction.
  const [x, y] = toMap(longitude, latitude).map((share) => share * 2 ** 14) as Point;
  const [column, row] = [Math.floor(x), Math.floor(y)];
  // In tile units, 4096 to a side: a fraction of 0.25 becomes 1024.
  const place: Point = [(x - column) * 4096, (y - row) * 4096];
  const offs = streetsOf(column, row).map((line) => nearestOn(line, place).distance);
  // Reverses both scalings to get metres. One tile unit is about 0.4 metres in Zurich, so the
  // limit of one metre below allows only two to three units.
  return (Math.min(...offs) * mapWidthM(y / 2 ** 14)) / 2 ** 14 / 4096;
}

test("a route follows the streets of the map, and faster ways of travel take less time", async () => {
  // At night, since in the evening's traffic a bicycle would be faster than a car.
  vi.spyOn(Date, "now").mockReturnValue(Date.UTC(2026, 0, 7, 2));
  const modes = ["walking", "cycling", "driving"];
  const answers = await Promise.all(modes.map((mode) => ask(mode, ZURICH, BESIDE)));
  const [walk, ride, drive] = answers.map(({ route }) => route!);
  // The straight line measures about 1270 metres. The bound is a little lower because a route
  // starts and ends on the nearest streets, not exactly at the given places.
  expect(walk!.distanceM).toBeGreaterThan(1250);
  expect(walk!.distanceM).toBeLessThan(2200);
  expect(walk!.durationS).toBeGreaterThan(2 * ride!.durationS);
  expect(ride!.durationS).toBeGreaterThan(drive!.durationS);
  const { coordinates } = walk!;
  // After slice(1), the index points to the previous coordinate. The midpoints reveal a line that
  // cuts across a block although both of its ends are on streets.
  const between = coordinates.slice(1).map(([lng, lat], index): [number, number] => {
    const before = coordinates[index]!;
    return [(lng + before[0]) / 2, (lat + before[1]) / 2];
  });
  for (const place of [...coordinates, ...between]) expect(offStreetM(place)).toBeLessThan(1);
});

test("with a heading, the route starts in that direction", async () => {
  const starts = await Promise.all(
    [80, 260].map(async (bearing) => {
      // The first segment may differ from the bearing by up to 60 degrees. That leaves 20 to 140
      // for the first bearing and 200 to 320 for the second, so the longitude must grow in one
      // case and shrink in the other.
      const { route } = await ask("driving", ZURICH, BESIDE, `&bearing=${bearing}`);
      const [from, to] = route!.coordinates;
      return Math.sign(to![0] - from![0]);
    }),
  );
  expect(starts).toEqual([1, -1]);
});

// Both 404 cases are beyond the supported distance, so they end before a network is built. The 400
// cases fail when the query is checked.
test.each([
  ["across the sea", "walking", "46,-30", 404],
  ["to the other side of the Earth", "driving", "-37,175", 404],
  ["to nowhere", "driving", "north", 400],
  ["by balloon", "flying", BESIDE, 400],
])("there is no route %s", async (_, profile, to, status) => {
  expect(await ask(profile, ZURICH, to)).toEqual({ status, route: null });
});
