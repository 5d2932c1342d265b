/*
 * Checks the two developer texts with both positions at the same place, so that accuracy alone
 * changes the result.
 */
import { expect, test } from "vitest";
import { unitFormats } from "@/geo/unitFormats";
import { captureRule } from "./captureRule";

const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});

// The first row caps 12 at 10: 3 + √(10² + 5²) ≈ 14.2, shown as 14 m.
test.each([
  [12, 5, "14 m", "±12 m & ±5 m, capped at ±10 m"],
  [4, null, "7 m", "±4 m"],
  [null, null, "3 m", "unknown"],
])("accuracies of %s m and %s m", (accuracy, userAccuracyM, due, error) => {
  const last = { latitude: 0, longitude: 0, t: 0, accuracy };
  expect(captureRule(last, { latitude: 0, longitude: 0 }, userAccuracyM, 3, units)).toEqual([
    `Walked 0 m of the ${due} needed for the next point`,
    `${due} = 3 m min spacing + GPS error (${error})`,
  ]);
});
