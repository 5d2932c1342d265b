/*
 * Tests the steps between a pin and its edit form: filling the form, restoring it after the
 * process ended, and turning it into a patch. The helper edited sends the patch through the real
 * store, so its tests check the stored pin and not just the patch.
 */
import { beforeEach, expect, test } from "vitest";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Pin } from "@/store/types";
import { type EditForm, restoreEdits, toEditForm, toEditPatch } from "./editForm";

/**
 * A fixed time passed to toEditPatch, so that expiry times can be compared exactly.
 */
const NOW = 1e12;
const DAY_MS = 86_400_000;
const group = { id: "g", name: "Huts", color: "red", createdAt: 0, collapsed: false };

// The tests share one store, so each starts from its initial state.
beforeEach(() => useAppStore.setState(useAppStore.getInitialState()));

/** Opens the pin, changes the form, saves, and gives the pin as it is stored then. */
function edited(fields: Partial<Pin>, change: Partial<EditForm>): Pin {
  const pin = examplePin({ category: "tent", ...fields });
  useAppStore.setState({ pins: [pin], groups: [group] });
  const form = { ...toEditForm(pin, [group]), ...change };
  const patch = toEditPatch(form, { pin, iconLabel: "Tent", photoUri: form.photoUri, now: NOW });
  useAppStore.getState().updatePin(pin.id, patch);
  return useAppStore.getState().pins[0]!;
}

// Each row has a title, the pin's fields, the form's changes and the expected fields. An expiry at
// NOW + 7 is still ahead and is kept; one at NOW - 7 has passed, so a new lifetime of a day starts
// at NOW.
test.each<[string, Partial<Pin>, Partial<EditForm>, Partial<Pin>]>([
  ["nothing changed", { notes: "Key", groupId: "g" }, {}, { notes: "Key", groupId: "g" }],
  ["blank name", {}, { name: "  " }, { name: "Tent" }],
  ["name with blanks", {}, { name: " Hut 2 " }, { name: "Hut 2" }],
  ["made temporary", {}, { temporary: true }, { expiresAt: NOW + DAY_MS }],
  ["still temporary", { expiresAt: NOW + 7 }, {}, { expiresAt: NOW + 7 }],
  ["expired while it was edited", { expiresAt: NOW - 7 }, {}, { expiresAt: NOW + DAY_MS }],
  ["group gone meanwhile", { groupId: "gone" }, {}, { groupId: null }],
])("%s", (_, pin, change, expected) => expect(edited(pin, change)).toMatchObject(expected));

test("cleared fields are removed from the pin", () => {
  // The blank notes trim to an empty string, so the patch has undefined for both fields, and the
  // store has to remove the keys.
  const pin = edited({ notes: "Key", expiresAt: 7 }, { notes: " \n", temporary: false });
  expect(pin).not.toHaveProperty("notes");
  expect(pin).not.toHaveProperty("expiresAt");
});

test("changes from before the process ended are restored; a lost photo doesn't remove the pin's own", () => {
  const opened = toEditForm(examplePin({ photoUri: "file:///documents/pins/old.jpg" }), []);
  const changed = { ...opened, name: "Old camp", notes: "Key", favorite: true };
  const { name, photoUri: _, ...form } = changed;
  expect(restoreEdits(opened, { name, form, photoUri: undefined })).toEqual(changed);
  // Null means that the user removed the photo, which is restored like a new URI; only undefined
  // stands for a lost one.
  for (const photoUri of ["file:///cache/new.jpg", null]) {
    expect(restoreEdits(opened, { name, form, photoUri })).toEqual({ ...changed, photoUri });
  }
});
