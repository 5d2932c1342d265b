/*
 * Checks when a map centre counts as away from the search.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { isElsewhere } from "./isElsewhere";

const CENTER = { latitude: 47, longitude: 8 };
const eastOf = (awayM: number) => destinationPoint(CENTER.latitude, CENTER.longitude, 90, awayM);

// The limit lies between 499 and 501 m here. A focused cache replaces the centre as reference:
// 3000 against 2400 is 600 m off.
test.each([
  [499, null, false],
  [501, null, true],
  [3000, 3000, false],
  [3000, 2400, true],
])("%d m off, with a cache shown at %s m: %s", (offM, focusM, offered) => {
  const focus = focusM === null ? null : eastOf(focusM);
  expect(isElsewhere({ center: CENTER, radiusKm: 10 }, focus, eastOf(offM))).toBe(offered);
});
