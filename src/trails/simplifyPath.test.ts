import { expect, test } from "vitest";
import { simplifyPath } from "./simplifyPath";

const M = 1 / 111_320;
/** A point this many metres east and north of 0°, 0°. */
const at = (eastM: number, northM: number) => ({ latitude: northM * M, longitude: eastM * M });

test.each([
  ["a detour of 2 m is dropped", [at(0, 0), at(50, 2), at(100, 0)], 2],
  ["a detour of 2.5 m is kept", [at(0, 0), at(50, 2.5), at(100, 0)], 3],
  ["a straight line keeps its ends", Array.from({ length: 10_000 }, (_, i) => at(i, 0)), 2],
])("%s", (_, path, kept) => {
  expect(simplifyPath(path, 2000)).toHaveLength(kept);
});

test("the tolerance doubles until few enough points are left", () => {
  // Every second point is a detour; those of 3 m go before those of 7 m.
  const path = Array.from({ length: 101 }, (_, i) =>
    at(i * 100, i % 2 ? (i % 4 === 1 ? 3 : 7) : 0),
  );
  const kept = simplifyPath(path, 80);
  expect(kept.length).toBeLessThanOrEqual(80);
  expect(kept.filter(({ latitude }) => latitude > 6 * M)).toHaveLength(25);
});
