import { expect, test, vi } from "vitest";

const request = vi.fn(async () => "denied");
vi.mock("@/platform/notifications", () => ({
  areNotificationsAllowed: async () => false,
  requestNotifications: request,
}));

test("a recording asks for the permission once, and never after a refusal in the app", async () => {
  const first = await import("./notificationPermission");
  await expect(first.ensureNotificationPermission()).resolves.toBe(false);
  await first.ensureNotificationPermission();
  expect(request).toHaveBeenCalledTimes(1);

  vi.resetModules();
  const second = await import("./notificationPermission");
  second.declineNotifications();
  await second.ensureNotificationPermission();
  expect(request).toHaveBeenCalledTimes(1);
  await second.askForNotifications();
  expect(request).toHaveBeenCalledTimes(2);
  expect(await second.getNotificationPermissionState()).toBe("denied");
  request.mockResolvedValueOnce("neverAskAgain");
  await second.askForNotifications();
  expect(await second.getNotificationPermissionState()).toBe("blocked");
});
