/*
 * Feeds series of accuracies through nextAccuracy, handing the memory of each step to the next,
 * and compares the resulting flashes and announcements.
 */
import { expect, test } from "vitest";
import { NO_ACCURACY, nextAccuracy } from "./accuracyTiers";

// In 25, 14, 12, 9 the tiers are 30, 15, 15 and 10, so 12 flashes without being announced again.
test.each([
  [[45], "f"],
  [[40, 25], "f F"],
  [[25, 24.7], "F -"],
  [[25, 14, 12, 9], "F F f F"],
  [[9, 20, 8.4], "F - f"],
  [[25, null, 25], "F - F"],
])("accuracies %j: f flashes, F is also announced", (accuracies, steps) => {
  let memory = NO_ACCURACY;
  const seen = accuracies.map((accuracy) => {
    const step = nextAccuracy(memory, accuracy);
    memory = step.memory;
    return step.announce ? "F" : step.flash ? "f" : "-";
  });
  expect(seen.join(" ")).toBe(steps);
});
