/*
 * Follows one caller of `keepAwake` through a refused request, the first press, a hidden page and
 * the release, counting the locks still held after each step.
 */
import { expect, test, vi } from "vitest";
import { keepAwake } from "./index.web";

test("the display stays on from the first press, with one lock, until the caller releases it", async () => {
  const locks: { released: boolean }[] = [];
  let isPressed = false;
  const request = async () => {
    // As in Safari.
    if (!isPressed) throw new Error("NotAllowedError");
    const lock = { released: false, release: async () => void (lock.released = true) };
    locks.push(lock);
    return lock;
  };
  // A bare event target is enough, since the code under test uses only the page's listeners and
  // visibility.
  const page = Object.assign(new EventTarget(), { visibilityState: "visible" });
  vi.stubGlobal("document", page);
  vi.stubGlobal("navigator", { wakeLock: { request } });
  const happen = async (...events: string[]) => {
    for (const type of events) page.dispatchEvent(new Event(type));
    // Lets the pending requests and releases settle before the locks are counted.
    await new Promise(setImmediate);
    return locks.filter(({ released }) => !released).length;
  };

  const release = keepAwake();
  expect(await happen()).toBe(0);
  isPressed = true;
  // Both events request a lock before either is granted, so two are created and the second is
  // released again.
  expect(await happen("touchend", "click")).toBe(1);
  const asked = locks.length;
  expect(await happen("click")).toBe(1);
  // A press while a lock is held must not request another.
  expect(locks).toHaveLength(asked);

  // The browser releases the lock of a hidden page.
  for (const lock of locks) lock.released = true;
  expect(await happen("visibilitychange")).toBe(1);
  release();
  expect(await happen("click")).toBe(0);
  vi.unstubAllGlobals();
});
