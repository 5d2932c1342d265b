/*
 * Checks the count of callers and the recovery from a closed window, using a mock that keeps tags
 * and the display flag separately.
 */
import { expect, test, vi } from "vitest";
import { keepAwake } from "./index.ts";

const phone = vi.hoisted(() => ({ tags: new Set<string>(), hasWindow: true, staysOn: false }));

// As on Android: the tags survive a closed window, but the flag doesn't.
vi.mock("expo-keep-awake", () => ({
  async activateKeepAwakeAsync(tag = "default") {
    if (!phone.hasWindow) throw new Error("No activity");
    // Only the first tag sets the flag, so a leftover tag would keep the display from staying on.
    if (phone.tags.size === 0) phone.staysOn = true;
    phone.tags.add(tag);
  },
  async deactivateKeepAwake(tag = "default") {
    if (!phone.hasWindow) throw new Error("No activity");
    if (phone.tags.size === 1 && phone.tags.has(tag)) phone.staysOn = false;
    phone.tags.delete(tag);
  },
}));

test("the display stays on until the last caller releases it, also in a new window", () => {
  const releaseClosed = keepAwake();
  Object.assign(phone, { hasWindow: false, staysOn: false });
  // Fails without a window, so the "default" tag is left behind.
  releaseClosed();
  phone.hasWindow = true;
  // The first call must clear that tag before it activates, or the flag stays off.
  const releases = [keepAwake(), keepAwake()];
  releases[0]!();
  expect(phone.staysOn).toBe(true);
  releases[1]!();
  expect(phone.staysOn).toBe(false);
});
