/*
 * Pins down the worked example for both models: for the guess of 263°, a bullseye at 267.49° is
 * off by 4.49°, one at 332.99° by 69.99°.
 */
import { expect, test } from "vitest";
import { scoreExample } from "./workedExample";

test.each([
  ["flat", 267.49, 4.49, "hit", "w"],
  ["globe", 332.99, 69.99, "far", "nw"],
] as const)(
  "under the rule %s the bullseye lies at %f°",
  (model, actual, error, bucket, cardinal) => {
    const example = scoreExample(model);
    expect(example).toMatchObject({ bucket, cardinal });
    expect(example.actualBearing).toBeCloseTo(actual, 2);
    expect(example.errorDeg).toBeCloseTo(error, 2);
  },
);
