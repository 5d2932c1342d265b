/*
 * Checks the spherical geometry behind distances, bearings and map circles, first along great
 * circles, then along rhumb lines, and finally the helpers that compare and name bearings. Many
 * expected values follow from simple geometry, such as the length of a degree; others come from
 * going to a destination and measuring back. The cases concentrate on antipodes, the 180°
 * meridian, the poles, and angles outside one turn.
 */
import { describe, expect, test } from "vitest";
import {
  angularDiff,
  bearingHalfAngleDeg,
  combinedHalfAngleDeg,
  nearestCardinalKey,
  shorterTurn,
  signedAngularDelta,
  trueBearingToDialBearing,
} from "./bearings";
import { circleRing, destinationPoint, EARTH_RADIUS_M, getBearing, getDistance } from "./geodesy";
import { getRhumbBearing, getRhumbDistance, rhumbDestinationPoint } from "./rhumb";

/**
 * Length of one degree of a great circle, about 111.2 km. It is derived from the radius in the
 * code, so the expected distances follow if that radius changes.
 */
const DEGREE_M = (Math.PI * EARTH_RADIUS_M) / 180;

test("distances along a meridian, to the same point and to the antipode", () => {
  expect(getDistance(51.5, -0.1, 51.5, -0.1)).toBe(0);
  expect(getDistance(10, 20, 11, 20)).toBeCloseTo(DEGREE_M, 3);
  // Rounding errors must not give NaN for antipodes.
  for (let lat = -90; lat <= 90; lat += 0.37) {
    // The longitudes 12.3° and -167.7° are 180° apart, so with the latitude negated the second
    // point is the antipode and the distance is half the circumference.
    expect(getDistance(lat, 12.3, -lat, -167.7)).toBeCloseTo(180 * DEGREE_M, 0);
  }
});

// Identical points have no direction and give 0. In the row across 180° the raw difference is
// -359°, which the sine treats as 1° east. The last row shows that a great circle between two
// points on the 35th parallel starts well north of east.
test.each([
  [0, 0, 0, 1, 90],
  [0, 0, 1, 0, 0],
  [0, 0, -1, 0, 180],
  [5, 5, 5, 5, 0],
  [0, 179.5, 0, -179.5, 90],
  [35, 45, 35, 135, 60.2],
])("great-circle bearing from %f, %f to %f, %f", (lat1, lng1, lat2, lng2, bearing) => {
  expect(getBearing(lat1, lng1, lat2, lng2)).toBeCloseTo(bearing, 1);
});

test("a great-circle destination has the given distance and bearing, also across 180°", () => {
  // On the equator 100 km is about 0.9°, so 179.9° runs on to 180.8°, which wraps to -179.2°.
  const { latitude, longitude } = destinationPoint(0, 179.9, 90, 100_000);
  expect(latitude).toBeCloseTo(0, 6);
  expect(longitude).toBeCloseTo(-179.2, 1);
  const there = destinationPoint(47, 8, 33, 25_000);
  expect(getDistance(47, 8, there.latitude, there.longitude)).toBeCloseTo(25_000, 3);
  expect(getBearing(47, 8, there.latitude, there.longitude)).toBeCloseTo(33, 6);
});

test("a ring is closed, with longitude before latitude", () => {
  const ring = circleRing(47, 8, 400, 32);
  // One point more than there are segments, because the last repeats the first to close the ring.
  expect(ring).toHaveLength(33);
  expect(circleRing(47, 8, 400)).toHaveLength(65);
  expect(ring[0]![0]).toBeCloseTo(ring[32]![0], 9);
  for (const [lng, lat] of ring) expect(getDistance(47, 8, lat, lng)).toBeCloseTo(400, 3);
  const overDateLine = circleRing(0, 179.999, 400).map(([lng]) => lng);
  // The ring is only about 0.007° wide. If its longitudes were wrapped at 180°, the span would be
  // almost 360°.
  expect(Math.max(...overDateLine) - Math.min(...overDateLine)).toBeLessThan(0.01);
});

describe("rhumb lines", () => {
  test("follow the parallel, the short way over 180°", () => {
    expect(getRhumbBearing(60, 179, 60, -179)).toBe(90);
    expect(getRhumbBearing(60, -179, 60, 179)).toBe(270);
    // The cosine of 60° is 0.5, so 2° of longitude are half as long there as on the equator.
    expect(getRhumbDistance(60, 179, 60, -179)).toBeCloseTo(2 * DEGREE_M * 0.5, 3);
  });

  test("bearing and distance lead to the original destination", () => {
    const bearing = getRhumbBearing(48.86, 2.35, -33.87, 151.21);
    const distance = getRhumbDistance(48.86, 2.35, -33.87, 151.21);
    const end = rhumbDestinationPoint(48.86, 2.35, bearing, distance);
    expect(end.latitude).toBeCloseTo(-33.87, 6);
    expect(end.longitude).toBeCloseTo(151.21, 6);
  });

  test("give valid positions near a pole", () => {
    const over = rhumbDestinationPoint(89, 15, 0, 300_000);
    // 300 km are about 2.7°, which leads from 89° to 91.7°, over the pole and back down to 88.3°.
    expect(over.latitude).toBeCloseTo(180 - 89 - 300_000 / DEGREE_M, 6);
    expect(over.longitude).toBeCloseTo(15, 6);
    // The parallel at 89.99° is only about 7 km long, so 300 km go round it more than 40 times and
    // the longitude must be wrapped.
    const { longitude } = rhumbDestinationPoint(89.99, 15, 270, 300_000);
    expect(longitude).toBeGreaterThanOrEqual(-180);
    expect(longitude).toBeLessThan(180);
  });
});

// Clockwise turns are positive. An exact half turn could go either way; the expected sign is
// negative.
test.each([
  [350, 10, 20],
  [10, 350, -20],
  [0, 180, -180],
])("turn from %i° to %i° is %i°", (from, to, turn) => {
  expect(signedAngularDelta(from, to)).toBe(turn);
  // Headings count on past 360° and below 0°.
  expect(shorterTurn(from - 720, to + 360)).toBe(turn);
  expect(angularDiff(from - 720, to + 360)).toBe(Math.abs(turn));
});

test("a dial on magnetic north subtracts an eastern declination", () => {
  expect(trueBearingToDialBearing(5, "true", 12)).toBe(5);
  // The result is not wrapped: 5° minus 12° is -7°, not 353°.
  expect(trueBearingToDialBearing(5, "magnetic", 12)).toBe(-7);
});

// Each direction covers 45° around its centre, and the lower edge belongs to the sector: 22.5° is
// already northeast, 337.5° already north.
test.each([
  [22.4, "n"],
  [22.5, "ne"],
  [67.4, "ne"],
  [180, "s"],
  [337.5, "n"],
  [-10, "n"],
  [NaN, undefined],
])("%f° is nearest to %s", (bearing, key) => {
  expect(nearestCardinalKey(bearing)).toBe(key);
});

// The angle is the arcsine of error over distance: 10 / 20 gives 30°. Within the error circle the
// direction is unknown, hence 90°, while a missing distance gives 0.
test.each([
  [10, 20, 30],
  [10, 10, 90],
  [10, 0, 90],
  [0, 100, 0],
  [10, NaN, 0],
])("an error of %f m seen from %f m spans %f° each way", (accuracyM, distanceM, angle) => {
  expect(bearingHalfAngleDeg(accuracyM, distanceM)).toBeCloseTo(angle, 9);
});

// Both errors combine as the root of the sum of squares: 30° from the position and 40° from the
// heading make 50°. A cap of 0 means no cap, and a NaN leaves just the other error.
test.each([
  [10, 20, 40, 0, 50],
  [10, 20, NaN, 20, 20],
  [NaN, 20, 30, 90, 30],
])("combined uncertainty of %f m at %f m, %f° and a cap of %f°", (acc, dist, head, max, angle) => {
  expect(combinedHalfAngleDeg(acc, dist, head, max)).toBeCloseTo(angle, 9);
});
