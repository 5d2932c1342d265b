/*
 * Checks the filter, the cycling of choices and the writing of fields in settingRows, against the
 * real store and translations. The filter tests pass a state in explicitly; the last test writes
 * to the shared store.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { nextOf, rowsFor, type SettingsGroup, writeField } from "./settingRows";

/**
 * Has a plain switch, a choice and a row with computed subtitle and visibility. The numbers
 * expected below are indexes into `rows`.
 */
const GROUP: SettingsGroup = {
  sectionKey: "appearance",
  label: "settings.appearance",
  keywords: "theme",
  rows: [
    { label: "settings.nightMode", field: "nightMode", searchTerms: "dark" },
    {
      label: "settings.fabSide",
      field: "fabSide",
      choices: { right: "settings.fabSideRight", left: "settings.fabSideLeft" },
    },
    {
      label: "settings.amoled",
      subtitle: ({ nightMode }) => (nightMode ? "Not now" : "Black"),
      field: "amoledMode",
      isShown: ({ showEta }) => !showEta,
    },
  ],
};

// Case, accents and outer spaces don't count. A match on the section's label or keywords returns
// all its rows. "left" finds nothing because only the current choice is searched, and "side right"
// matches across the joined label and value.
test.each([
  ["", [0, 1, 2]],
  ["  THEME ", [0, 1, 2]],
  ["THÈME", [0, 1, 2]],
  ["appear", [0, 1, 2]],
  ["dark", [0]],
  ["right", [1]],
  ["left", []],
  ["black", [2]],
  ["side right", [1]],
])("the query %o matches the rows %j", (query, found) => {
  const rows = rowsFor(GROUP, query, useAppStore.getInitialState(), i18n.t);
  expect(rows.map((row) => GROUP.rows.indexOf(row))).toEqual(found);
});

test("a row that is left out never matches", () => {
  // With `showEta` true the third row is hidden, so even a match on the section keyword returns
  // two rows.
  const state = { ...useAppStore.getInitialState(), showEta: true };
  expect(rowsFor(GROUP, "theme", state, i18n.t)).toHaveLength(2);
  expect(rowsFor(GROUP, "amoled", state, i18n.t)).toHaveLength(0);
});

// For "b" at index 1 the sum (1 + 1) % 2 wraps to 0. For "z" the search gives -1, which also leads
// to index 0.
test("a press sets the next choice; the first one after an unknown value", () => {
  expect([nextOf(["a", "b"], "a"), nextOf(["a", "b"], "b"), nextOf(["a"], "z")]).toEqual([
    "b",
    "a",
    "a",
  ]);
});

// The stored 4 for an input of 3.6 shows that the value went through the setter, which rounds it,
// and wasn't stored directly.
test("`writeField` uses the setter of the field", () => {
  writeField("headingTrim", 3.6);
  expect(useAppStore.getState().headingTrim).toBe(4);
});
