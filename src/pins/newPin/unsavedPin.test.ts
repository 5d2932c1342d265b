import { expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { keepUnsavedPin, reopenUnsavedPin } from "./unsavedPin";

test.each([
  ["opened again once", 50, "Camp"],
  ["forgotten after an hour", 70, undefined],
])("a form that was open when the process ended is %s", async (_, minutes, name) => {
  vi.useFakeTimers();
  const form = { category: null, groupId: null, newGroup: null, notes: "", temporary: false };
  await keepUnsavedPin({ name: "Camp", form });
  vi.setSystemTime(Date.now() + minutes * 60_000);
  reopenUnsavedPin();
  expect(useAppStore.getState().pendingPinSeed?.name).toBe(name);

  useAppStore.getState().setPendingPinSeed(null);
  reopenUnsavedPin();
  expect(useAppStore.getState().pendingPinSeed).toBeNull();
});
