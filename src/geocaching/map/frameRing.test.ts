/*
 * Checks that framing stays tight next to and on the date line.
 */
import { expect, test } from "vitest";
import { boundsOfPoints } from "@/map/camera/frames";
import { frameRing } from "./frameRing";

test.each([0, 179.95, -179.95, 180])("a ring around %d° is framed by a narrow box", (longitude) => {
  // 20 km across at roughly 111 km per degree is about 0.18°.
  const edge = frameRing({ latitude: 0, longitude }, 10_000);
  const [west, , east] = boundsOfPoints(edge)!;
  expect(east - west).toBeCloseTo(0.18, 2);
});
