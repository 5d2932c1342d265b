/*
 * Covers assigning a module to a slot and repairing stored slots. In each expected result the two
 * slots differ.
 */
import { expect, test } from "vitest";
import { assignWeatherSlot, sanitizeWeatherSlots } from "./weatherSlots";

/**
 * Starting state of each assignment; the function returns new slots, so the cases don't affect
 * each other.
 */
const slots = { weatherSlot2: "wind", weatherSlot3: "barometer" } as const;

test.each([
  [2, "barometer", "barometer", "wind"],
  [3, "wind", "barometer", "wind"],
  [3, "uv", "wind", "uv"],
  [2, "wind", "wind", "barometer"],
] as const)("slot %i with module %s gives %s and %s", (slot, id, second, third) => {
  expect(assignWeatherSlot(slot, id, slots)).toEqual({ weatherSlot2: second, weatherSlot3: third });
});

test.each([
  ["uv", "daylight", "uv", "daylight"],
  ["wind", "wind", "wind", "barometer"],
  ["barometer", "barometer", "barometer", "wind"],
  ["radar", "wind", "wind", "barometer"],
  [undefined, null, "wind", "barometer"],
])("stored slots %j and %j become %s and %s", (stored2, stored3, second, third) => {
  // "radar" is no known module and is treated like a missing value.
  expect(sanitizeWeatherSlots(stored2, stored3)).toEqual({
    weatherSlot2: second,
    weatherSlot3: third,
  });
});
