/*
 * Plays through the end of the process while a pin form is open: the form is stored, time passes,
 * and reopening has to bring it back or forget it. The tests work on the real app store, which
 * they share, so each puts its own form there first. The fake clock decides how old that form is.
 */
import { expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import { keepUnsavedPin, reopenUnsavedPin } from "./unsavedPin";

// The lock of a phone, which has a single window, is always free.
vi.mock("@/platform/windowLock", () => import("@/platform/windowLock/index.ts"));

const place = { latitude: 46, longitude: 7 };
const form = { category: null, groupId: null, newGroup: null, notes: "", temporary: false };

// The second column is in minutes. Only a form with neither coordinates nor a pinId is subject to
// the limit of one hour, so 50 passes, 70 doesn't, and 1440, a whole day, passes with either.
test.each([
  ["opened again until it has closed", 50, {}, "Camp"],
  ["forgotten after an hour", 70, {}, undefined],
  ["opened again a day later with its chosen place", 1440, place, "Camp"],
  ["opened again a day later if the pin is a saved one", 1440, { pinId: "hut" }, "Camp"],
])("a form that was open when the process ended is %s", async (_, minutes, more, name) => {
  vi.useFakeTimers();
  await keepUnsavedPin({ name: "Camp", form, ...more });
  vi.setSystemTime(Date.now() + minutes * 60_000);
  const { setPendingPinSeed, setUnsavedPin } = useAppStore.getState();
  // Clears the seed first, so that a name found afterwards must come from this reopening and not
  // from the one before.
  const reopen = () => {
    setPendingPinSeed(null);
    reopenUnsavedPin();
    return useAppStore.getState().pendingPinSeed?.name;
  };
  // The app may first open on a screen without the form.
  expect([reopen(), reopen()]).toEqual([name, name]);
  // Without the stored form, as after closing it, there is nothing left to open.
  setUnsavedPin(null);
  expect(reopen()).toBeUndefined();
});

test("a pin that expires while its editor's camera is open stays until the editor has closed", async () => {
  vi.useFakeTimers();
  // Expires right now, so the sweep would delete the pin if nothing held it.
  useAppStore.setState({ pins: [examplePin({ id: "camp", expiresAt: Date.now() })] });
  const { sweepExpiredPins, setEditedPinId, setUnsavedPin } = useAppStore.getState();
  await keepUnsavedPin({ pinId: "camp", name: "Camp", form });
  // The sweep runs before or after the form is reopened.
  sweepExpiredPins();
  reopenUnsavedPin();
  sweepExpiredPins();
  expect(useAppStore.getState()).toMatchObject({
    pins: [{ id: "camp" }],
    pendingPinSeed: { pinId: "camp" },
  });
  // Both holds on the pin, the edited mark and the stored form, have to go before the sweep may
  // delete it.
  setEditedPinId(null);
  setUnsavedPin(null);
  sweepExpiredPins();
  expect(useAppStore.getState().pins).toEqual([]);
});
