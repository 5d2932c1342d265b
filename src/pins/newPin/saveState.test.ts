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

test.each<[string, Partial<SaveInputs>, boolean, string]>([
  ["no position yet", {}, false, "Acquiring location"],
  ["none to wait for", { denied: true }, false, "Save Location"],
  ["none after ten seconds either", { relaxed: true }, false, "Acquiring location"],
  ["still refining", { hasPosition: true, accuracyM: 21 }, false, "Getting accurate fix · ±21 m"],
  [
    "in feet",
    { hasPosition: true, accuracyM: 7, unitSystem: "imperial" },
    false,
    "Getting accurate fix · ±25 ft",
  ],
  ["good enough", { hasPosition: true, acquiring: false, accuracyM: 6 }, true, "Save Location"],
  [
    "poor, but it has waited",
    { hasPosition: true, relaxed: true, accuracyM: 31 },
    true,
    "Save Location (low accuracy)",
  ],
  ["pasted", { fixedPosition: true, accuracyM: 90 }, true, "Save Location"],
  ["a drawn trail", { fixedPosition: true, hasTrail: true }, true, "Save Trail"],
])("%s", (_, inputs, enabled, label) => {
  expect(saveState({ ...start, ...inputs }, i18n.t)).toMatchObject({ enabled, label });
});
