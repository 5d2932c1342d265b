import type { Notifications } from "./types";

export type * from "./types";

/** A browser shows by itself that a page uses the position. */
export const areNotificationsAllowed: Notifications["areNotificationsAllowed"] = async () => true;
export const requestNotifications: Notifications["requestNotifications"] = async () => "granted";
