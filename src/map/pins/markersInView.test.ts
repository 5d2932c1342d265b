/*
 * Checks which pins get markers and when their list is renewed, in a view of 400 by 800 px that is
 * neither turned nor tilted. The pins stand in a row, each with its distance from the centre as
 * its id.
 */
import { expect, test } from "vitest";
import type { LngLat } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { hasCameraMoved, markersInView } from "./markersInView";

const SIZE = { width: 400, height: 800 };
const camera = { center: [8, 47] as LngLat, zoom: 15, bearing: 0, pitch: 0 };
/** A pin that many px right of the centre: at zoom 15 a degree of longitude is 46,603 px wide. */
const pinAt = (px: number) => ({ id: `${px}`, latitude: 47, longitude: 8 + px / 46_603 }) as Pin;

const FEW = { max: 24, wasOverMax: false };

test("pins in view and close to it get markers", () => {
  // The edge is 200 px from the centre and the margin 120 px wide: 300 still lies within it, 330
  // doesn't.
  const pins = [0, 199, 300, 330, 5000].map(pinAt);
  expect(markersInView(pins, camera, SIZE, FEW)?.map(({ id }) => id)).toEqual(["0", "199", "300"]);
});

test("above the maximum there are no markers until clearly fewer pins are in view", () => {
  const many = (count: number) => Array.from({ length: count }, (_, i) => pinAt(i));
  expect(markersInView(many(24), camera, SIZE, FEW)).toHaveLength(24);
  expect(markersInView(many(25), camera, SIZE, FEW)).toBeNull();
  // Once over the maximum, the limit is 24 × 2/3 = 16, so 17 pins are still too many.
  expect(markersInView(many(17), camera, SIZE, { max: 24, wasOverMax: true })).toBeNull();
  expect(markersInView(many(16), camera, SIZE, { max: 24, wasOverMax: true })).toHaveLength(16);
});

test("a small pan or zoom doesn't renew the markers", () => {
  const at = (px: number) => ({ ...camera, center: [pinAt(px).longitude, 47] as LngLat });
  expect(hasCameraMoved(null, camera, 800)).toBe(true);
  // 79 and 81 px lie on either side of the 80 px threshold.
  expect(hasCameraMoved(camera, at(79), 800)).toBe(false);
  expect(hasCameraMoved(camera, at(81), 800)).toBe(true);
  expect(hasCameraMoved(camera, { ...camera, zoom: 14.7 }, 800)).toBe(true);
});
