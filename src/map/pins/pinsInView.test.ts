/*
 * Checks `pinViews` and `hasMovedOn` with pins placed at known pixel distances to the right of the
 * centre, so that each expectation can be read against the limits in px.
 */
import { expect, test } from "vitest";
import type { LngLat } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { hasMovedOn, pinViews } from "./pinsInView";

const SIZE = { width: 400, height: 800 };
const camera = { center: [8, 47] as LngLat, zoom: 15, bearing: 0, pitch: 0 };
/** At zoom 15 a degree of longitude is 46,603 px wide. */
const right = (px: number) => ({ id: `${px}`, latitude: 47, longitude: 8 + px / 46_603 }) as Pin;

const FRESH = { most: 24, wereDots: false };

test("only the pins in view, and a few around it, are views of their own", () => {
  // 199 is just inside the right edge at 200 px; 300 is 100 px beyond it, within the margin of
  // 120, and 330 is 10 px too far.
  const pins = [0, 199, 300, 330, 5000].map(right);
  expect(pinViews(pins, camera, SIZE, FRESH)?.map(({ id }) => id)).toEqual(["0", "199", "300"]);
});

test("many are dots, until there are clearly fewer", () => {
  const many = (count: number) => Array.from({ length: count }, (_, i) => right(i));
  expect(pinViews(many(24), camera, SIZE, FRESH)).toHaveLength(24);
  expect(pinViews(many(25), camera, SIZE, FRESH)).toBeNull();
  // The same 17 pins would be views if they hadn't been dots before: only then does the limit drop
  // from 24 to 16.
  expect(pinViews(many(17), camera, SIZE, { most: 24, wereDots: true })).toBeNull();
  expect(pinViews(many(16), camera, SIZE, { most: 24, wereDots: true })).toHaveLength(16);
});

test("a small move asks for no new look", () => {
  const at = (px: number) => ({ ...camera, center: [right(px).longitude, 47] as LngLat });
  expect(hasMovedOn(null, camera, 800)).toBe(true);
  expect(hasMovedOn(camera, at(79), 800)).toBe(false);
  expect(hasMovedOn(camera, at(81), 800)).toBe(true);
  // The zoom differs by 0.3, more than the 0.2 allowed, though the centre stays put.
  expect(hasMovedOn(camera, { ...camera, zoom: 14.7 }, 800)).toBe(true);
});
