/*
 * Checks the projection against hand-computed offsets: scale and rotation, wrapping at the date
 * line, and the perspective of a tilted map.
 */
import { expect, test } from "vitest";
import { projectFromCenter } from "./projectFromCenter";

const NORTH_UP = { center: [8, 47] as [number, number], zoom: 15, bearing: 0, pitch: 0 };

test("a place in the east is on the right, and above the centre when east is up", () => {
  const east = { latitude: 47, longitude: 8.001 };
  const flat = projectFromCenter(NORTH_UP, east, 800);
  // One degree is 512 * 2^15 / 360, about 46603 px, so 0.001° gives about 46.6 px.
  expect(flat.x).toBeCloseTo((0.001 / 360) * 512 * 2 ** 15, 3);
  expect(flat.y).toBeCloseTo(0, 3);
  const turned = projectFromCenter({ ...NORTH_UP, bearing: 90 }, east, 800);
  expect(turned.x).toBeCloseTo(0, 3);
  expect(turned.y).toBeCloseTo(-flat.x, 3);
});

test("the offset takes the shorter way across the date line", () => {
  const camera = { ...NORTH_UP, center: [179.9, 0] as [number, number] };
  const { x } = projectFromCenter(camera, { latitude: 0, longitude: -179.9 }, 800);
  // The raw difference of -359.8° is wrapped to +0.2°, about 9321 px to the right.
  expect(x).toBeCloseTo((0.2 / 360) * 512 * 2 ** 15, 3);
});

test("on a tilted map, places ahead are drawn closer to the centre than places behind", () => {
  const tilted = { ...NORTH_UP, pitch: 45 };
  const ahead = projectFromCenter(tilted, { latitude: 47.005, longitude: 8 }, 800);
  const behind = projectFromCenter(tilted, { latitude: 46.995, longitude: 8 }, 800);
  // Screen y grows downwards, so the place ahead has a negative y. Here it lands about 201 px
  // above the centre, the other about 303 px below.
  expect(-ahead.y).toBeLessThan(behind.y);
});
