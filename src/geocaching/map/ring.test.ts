/*
 * Checks that the box of a 20 km wide ring stays about 0.18° wide at the equator, even across the
 * 180° meridian.
 */
import { expect, test } from "vitest";
import { boundsOfPoints } from "@/map/camera/frames";
import { edgeOf } from "./ring";

test.each([0, 179.95, -179.95, 180])("A ring around %d° is framed by a narrow box", (longitude) => {
  const edge = edgeOf({ center: { latitude: 0, longitude }, radiusM: 10_000 });
  const [west, , east] = boundsOfPoints(edge)!;
  expect(east - west).toBeCloseTo(0.18, 2);
});
