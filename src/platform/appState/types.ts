/** "inactive" is a passing state, such as under a system dialog or in the app switcher. */
export type AppState = "active" | "inactive" | "background";

export interface AppLifecycle {
  getAppState: () => AppState;
  /** Returns the function that ends the subscription. */
  onAppStateChange: (listener: (state: AppState) => void) => () => void;
}
