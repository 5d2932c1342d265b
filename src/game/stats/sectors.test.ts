/*
 * Checks how counts turn into angles and radii, and the shape of the SVG path.
 */
import { expect, test } from "vitest";
import { bucketSectors, roundedSectorPath } from "./sectors";

const none = { hit: 0, veryClose: 0, close: 0, far: 0, wayOff: 0 };
/**
 * Gives start and sweep of each sector; buckets not named count as 0.
 */
const drawn = (counts: Partial<typeof none>) =>
  bucketSectors({ ...none, ...counts }).map(({ startDeg, endDeg }) => [
    startDeg,
    endDeg - startDeg,
  ]);

test("the ring is divided among the buckets with guesses", () => {
  expect(drawn({})).toEqual([]);
  expect(drawn({ hit: 3 })).toEqual([[0, 360]]);
  // Five shares of 72° each lose 1.5° at either end, which leaves 69°.
  const equal = drawn({ hit: 1, veryClose: 1, close: 1, far: 1, wayOff: 1 });
  expect(equal).toEqual([1.5, 73.5, 145.5, 217.5, 289.5].map((start) => [start, 69]));
  // A share of 1.8° could hardly be seen.
  expect(drawn({ hit: 199, close: 1 })[1]![1]).toBeCloseTo(2, 9);
});

test("an outlined sector stays within the ring", () => {
  // The ring runs from 44 to 54; the inset for the outline moves both edges inwards by 1.
  expect(bucketSectors({ ...none, wayOff: 2 })).toMatchObject([
    { outerRadius: 53, innerRadius: 45 },
  ]);
});

test("a sector is a closed path, also if it is more than half of the ring", () => {
  const ring = { outerRadius: 54, innerRadius: 44, startDeg: 0 };
  expect(roundedSectorPath({ ...ring, endDeg: 0 })).toBe("");
  expect(roundedSectorPath({ ...ring, endDeg: 90 })).toMatch(/^M .* A 54 54 0 0 1 .* Z$/);
  // At 300° the large-arc flag is 1 for both arcs, and the inner one runs back anticlockwise.
  expect(roundedSectorPath({ ...ring, endDeg: 300 })).toMatch(/A 54 54 0 1 1 .* A 44 44 0 1 0 /);
  expect(roundedSectorPath({ ...ring, endDeg: 0.5 })).not.toContain("NaN");
});
