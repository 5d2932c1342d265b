/** Silent push messages, which reach the app even while it isn't running. */
export interface Push {
  /** Push token of this phone; null if there is none. Never fails. */
  readPushToken: () => Promise<string | null>;
  /** Called when the system changes the push token. Returns a function to unsubscribe. */
  onPushTokenChange: (listener: (token: string) => void) => () => void;
  /**
   * Calls `onPush` for every push message. Call this during startup, outside of components: the
   * phone may start the app without a UI to deliver a message.
   */
  definePushTask: (task: string, onPush: (push: unknown) => Promise<void>) => void;
}
