/*
 * Checks waterIn at named places: each latitude and longitude is projected onto the map, and the
 * test built for a small box around it is asked about that same point.
 */
import { expect, it } from "vitest";
import { grown, toMap } from "./mercator.ts";
import { waterIn } from "./waters.ts";

it.each([
  ["Zürich", 47.38, 8.53, false],
  ["Lake Zürich", 47.29, 8.59, true],
  ["Mid-Atlantic", 30, -40, true],
  ["Chicago", 41.88, -87.7, false],
  ["Lake Michigan", 43, -87, true],
  ["the Caspian Sea", 41, 51, true],
  ["Fiji, by the date line", -16.6, 179.2, false],
  ["the sea at the date line", -10, 180, true],
  ["Chukotka, beyond the date line", 67, -178, false],
  ["the South Pole's ice", -84.5, 10, false],
  ["the ice at the date line", -84.9, 180, false],
  ["the Arctic Ocean", 84.9, 0, true],
])("water or land: %s", (_, latitude, longitude, isWater) => {
  const place = toMap(longitude, latitude);
  const [x, y] = place;
  // 1e-5 of the map's width is about 400 m at the equator; the place is the box's middle.
  const test = waterIn(grown({ minX: x, maxX: x, minY: y, maxY: y }, 1e-5));
  expect(test(place)).toBe(isWater);
});
