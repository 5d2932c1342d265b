/*
 * Checks both limits for asking for another route.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { hasMovedOn } from "./hasMovedOn";

const ROUTED_TO = { latitude: 46.56, longitude: 7.89 };
const eastBy = (metres: number) =>
  destinationPoint(ROUTED_TO.latitude, ROUTED_TO.longitude, 90, metres);

// From 500 m away a tenth is only 50 m, so 100 m decide; from 5000 m away, 500 m do.
test.each([
  [95, 500, false],
  [105, 500, true],
  [450, 5000, false],
  [600, 5000, true],
])("%i m on, seen from %i m away, asks for another route: %s", (movedM, awayM, isOutdated) => {
  expect(hasMovedOn(ROUTED_TO, eastBy(movedM), eastBy(movedM + awayM))).toBe(isOutdated);
});
