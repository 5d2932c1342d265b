/*
 * Checks for typical situations of the form whether the save button is enabled and what it says.
 * Each case changes a few inputs of a common start, in which the search is running and has found
 * nothing.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { type SaveInputs, saveState } from "./saveState";

const start: SaveInputs = {
  fixedPosition: false,
  hasTrail: false,
  hasPosition: false,
  denied: false,
  acquiring: true,
  relaxed: false,
  accuracyM: null,
  unitSystem: "metric",
};

// The case in feet shows the rounding: 7 m is about 22.97 ft, which becomes 25 as the nearest
// multiple of 5.
test.each<[string, Partial<SaveInputs>, boolean, string]>([
  ["no position yet", {}, false, "Acquiring location"],
  ["location denied", { denied: true }, false, "Save Location"],
  ["no position after the search", { relaxed: true }, false, "Acquiring location"],
  [
    "not accurate enough yet",
    { hasPosition: true, accuracyM: 21 },
    false,
    "Getting accurate fix · ±21 m",
  ],
  [
    "the accuracy in feet",
    { hasPosition: true, accuracyM: 7, unitSystem: "imperial" },
    false,
    "Getting accurate fix · ±25 ft",
  ],
  ["accurate enough", { hasPosition: true, acquiring: false, accuracyM: 6 }, true, "Save Location"],
  [
    "a low accuracy after the search",
    { hasPosition: true, relaxed: true, accuracyM: 31 },
    true,
    "Save Location (low accuracy)",
  ],
  ["a pasted position", { fixedPosition: true, accuracyM: 90 }, true, "Save Location"],
  ["a drawn trail", { fixedPosition: true, hasTrail: true }, true, "Save Trail"],
])("%s", (_, inputs, enabled, label) => {
  // toMatchObject compares just the two named fields, so isWaiting and spokenLabel aren't covered
  // here.
  expect(saveState({ ...start, ...inputs }, i18n.t)).toMatchObject({ enabled, label });
});
