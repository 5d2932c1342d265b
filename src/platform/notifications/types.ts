export type NotificationAnswer = "granted" | "denied" | "neverAskAgain";

export interface Notifications {
  /** Also true where a notification needs no permission. */
  areNotificationsAllowed: () => Promise<boolean>;
  /** Opens the system's permission dialog, unless the user has denied it permanently. */
  requestNotifications: () => Promise<NotificationAnswer>;
}
