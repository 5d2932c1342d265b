/** "neverAskAgain": the system doesn't ask the user any more. */
export type NotificationAnswer = "granted" | "denied" | "neverAskAgain";

export interface Notifications {
  /** Returns "granted" also if notifications need no permission, as in browsers and before Android 13. */
  readNotificationPermission: () => Promise<NotificationAnswer>;
  /** Opens the system's permission dialog, unless the user has denied it permanently. */
  requestNotifications: () => Promise<NotificationAnswer>;
}
