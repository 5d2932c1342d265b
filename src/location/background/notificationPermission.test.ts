/*
 * Tests when the system's permission dialog is requested, with both platform calls mocked to
 * answer "denied" at first. The request count stays at 1 throughout.
 */
import { expect, test, vi } from "vitest";

const read = vi.fn(async () => "denied");
const request = vi.fn(async () => "denied");
// Vitest moves this call to the top, but the factory runs only at the dynamic import, when `read`
// and `request` exist.
vi.mock("@/platform/notifications", () => ({
  readNotificationPermission: read,
  requestNotifications: request,
}));

test("a recording asks for the permission once, and never after a refusal", async () => {
  const first = await import("./notificationPermission");
  await expect(first.ensureNotificationPermission()).resolves.toBe(false);
  await first.ensureNotificationPermission();
  expect(request).toHaveBeenCalledTimes(1);

  // A fresh module has forgotten that it asked, like a new process.
  vi.resetModules();
  const second = await import("./notificationPermission");
  second.declineNotifications();
  await second.ensureNotificationPermission();
  expect(request).toHaveBeenCalledTimes(1);

  vi.resetModules();
  read.mockResolvedValue("neverAskAgain");
  const third = await import("./notificationPermission");
  expect(await third.getNotificationPermissionState()).toBe("blocked");
  await expect(third.ensureNotificationPermission()).resolves.toBe(false);
  expect(request).toHaveBeenCalledTimes(1);
});
