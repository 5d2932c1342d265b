import { useSafeAreaFrame } from "react-native-safe-area-context";

/**
 * Size of the app's root view, in px. On phones held sideways with the navigation bar at the side, it
 * is narrower than the window once `KeyboardTracking` was used, which moves the app beside the bar.
 */
export function useRootViewSize(): { width: number; height: number } {
  return useSafeAreaFrame();
}
