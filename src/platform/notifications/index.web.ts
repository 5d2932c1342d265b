import type { Notifications } from "./types";

export type * from "./types";

/** Browsers indicate location use themselves, so no notification is needed. */
export const readNotificationPermission: Notifications["readNotificationPermission"] = async () =>
  "granted";
export const requestNotifications: Notifications["requestNotifications"] = async () => "granted";
