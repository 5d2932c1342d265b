/*
 * Checks that the lock lets an action through once per opening, and again after its promise has
 * failed.
 */
import { expect, test, vi } from "vitest";
import { createActionLock } from "./actionLock";

test("an action runs once per opening, however often it is tapped", () => {
  const haptic = vi.fn();
  const lock = createActionLock(haptic);
  const remove = { label: "Delete", onPress: vi.fn() };
  const cancel = { label: "Cancel", onPress: vi.fn() };
  lock.open();
  lock.run(remove, 1);
  lock.run(remove, 1);
  lock.close();
  // Cancel has not run yet, so it is the closed lock that refuses it here.
  lock.run(cancel, 0);
  expect(remove.onPress).toHaveBeenCalledTimes(1);
  expect(cancel.onPress).not.toHaveBeenCalled();
  expect(haptic).toHaveBeenCalledTimes(1);
  // A new opening starts with no used indexes, so the same button works again.
  lock.open();
  lock.run(remove, 1);
  expect(remove.onPress).toHaveBeenCalledTimes(2);
});

test("a failed action can be tried again while the dialog is open", async () => {
  const lock = createActionLock(() => {});
  const restart = { label: "Restart", onPress: vi.fn(() => Promise.reject(new Error("no"))) };
  lock.open();
  lock.run(restart, 0);
  lock.run(restart, 0);
  expect(restart.onPress).toHaveBeenCalledTimes(1);
  // The lock frees the index in a promise callback, so pending callbacks must run before the third
  // press.
  await Promise.resolve();
  await Promise.resolve();
  lock.run(restart, 0);
  expect(restart.onPress).toHaveBeenCalledTimes(2);
});
