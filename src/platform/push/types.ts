/** Pushes that no person sees: they let a service reach the app, also while it isn't running. */
export interface Push {
  /** The address of this phone for pushes; null where there is none. Never fails. */
  readPushToken: () => Promise<string | null>;
  /** The system changes the address now and then. Returns the function that ends this. */
  onPushTokenChange: (listener: (token: string) => void) => () => void;
  /**
   * Hands every push to `onPush`, each as it came. A phone starts the app without a screen for one: this
   * has to run with the app's first code.
   */
  definePushTask: (task: string, onPush: (push: unknown) => Promise<void>) => void;
}
