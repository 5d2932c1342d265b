/** "neverAskAgain": the system doesn't ask the user any more. */
export type NotificationAnswer = "granted" | "denied" | "neverAskAgain";

export interface Notifications {
  /** "granted" also where a notification needs no permission. */
  readNotificationPermission: () => Promise<NotificationAnswer>;
  /** Opens the system's permission dialog, unless the user has denied it permanently. */
  requestNotifications: () => Promise<NotificationAnswer>;
}
