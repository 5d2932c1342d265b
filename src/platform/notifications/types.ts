export type NotificationAnswer = "granted" | "denied" | "neverAskAgain";

export interface Notifications {
  /** Also true where a notification needs no permission. */
  areNotificationsAllowed: () => Promise<boolean>;
  /** Opens the phone's dialog, if it still does. */
  requestNotifications: () => Promise<NotificationAnswer>;
}
