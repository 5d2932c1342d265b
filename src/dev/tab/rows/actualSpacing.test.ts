import { expect, test } from "vitest";
import { defaultFields } from "@/store/fields";
import type { SharedUserLocation } from "@/store/types";
import { actualSpacing } from "./actualSpacing";

const FIX: SharedUserLocation = {
  latitude: 46.5,
  longitude: 7.9,
  accuracy: null,
  speed: null,
  timestamp: 0,
};

test.each([
  [null, "metric", "Actual spacing depends on GPS accuracy · no fix yet"],
  [5, "metric", "Actual spacing ≈ 10 m at current GPS (±5 m)"],
  [4.6, "imperial", "Actual spacing ≈ 33 ft at current GPS (±5 m)"],
  [80, "metric", "Actual spacing ≈ 17 m at current GPS (±80 m)"],
] as const)("at an accuracy of %s m in %s units", (accuracy, unitSystem, text) => {
  const sharedUserLocation = { ...FIX, accuracy };
  const state = { ...defaultFields(), sharedUserLocation, unitSystem };
  expect(actualSpacing(state)).toBe(text);
});
