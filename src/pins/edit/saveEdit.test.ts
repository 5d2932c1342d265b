/*
 * Tests saving an edit from the form to the store, with fake files. The helper saveEdit prepares
 * the edit and applies it only if the pin still exists. The tests then compare the stored pins and
 * the set of existing files.
 */
import { beforeEach, expect, test } from "vitest";
import { existing, trouble } from "@/platform/files/fake";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import { type EditForm, toEditForm } from "./editForm";
import { applyEdit, prepareEdit } from "./saveEdit";

const OLD = "file:///documents/pins/old.jpg";
const TAKEN = "file:///cache/taken.jpg";
const pin = examplePin({ photoUri: OLD });
const opened = toEditForm(pin, []);
const form = { ...opened, name: "New", photoUri: TAKEN };
const stored = () => useAppStore.getState().pins;

async function saveEdit(edited: EditForm) {
  const saved = await prepareEdit(pin.id, opened, edited, "Tent");
  if (saved) applyEdit(saved);
  return saved;
}

beforeEach(() => {
  trouble.error = null;
  existing.clear();
  existing.add(OLD);
  // The second pin shows that saving one pin leaves the others alone.
  useAppStore.setState({ ...useAppStore.getInitialState(), pins: [pin, examplePin({ id: "b" })] });
});

test("a new photo is copied and replaces the old one", async () => {
  expect(await saveEdit(form)).toMatchObject({ photoLost: false });
  // Polled, because the old file may be deleted only after the save has resolved.
  await expect.poll(() => [...existing]).toEqual([stored()[0]!.photoUri]);
  expect(stored()).toMatchObject([{ name: "New" }, { name: "Hut", photoUri: null }]);
});

test("if a photo can't be copied, the old one stays and the other changes are saved", async () => {
  trouble.error = new Error("No space");
  expect(await saveEdit(form)).toMatchObject({ photoLost: true });
  expect(stored()[0]).toMatchObject({ name: "New", photoUri: OLD });
});

test("if the pin is deleted while its photo is copied, the copy is deleted too", async () => {
  const saving = saveEdit(form);
  // Runs while saveEdit waits for the copy, so prepareEdit looks for the pin when it is already
  // gone.
  useAppStore.getState().purgePin(pin.id);
  expect(await saving).toBeNull();
  await expect.poll(() => existing.size).toBe(0);
});

test("fields that another window has changed meanwhile are kept", async () => {
  // These fields differ from the form as it was opened, but the user changed only the notes, so
  // mergeEdits takes the rest from the current pin.
  const renamed = { name: "Alp", photoUri: "file:///documents/pins/alp.jpg", favorite: true };
  useAppStore.getState().updatePin(pin.id, renamed);
  await saveEdit({ ...opened, notes: "Key under the stone" });
  expect(stored()[0]).toMatchObject({ ...renamed, notes: "Key under the stone" });
});
