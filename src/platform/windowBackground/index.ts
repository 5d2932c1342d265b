import { requireOptionalNativeModule } from "expo";
import { setBackgroundColorAsync } from "expo-system-ui";

/**
 * Native module of expo-navigation-bar. The package's own `setStyle` does nothing if the style is that
 * of the last call, but each new window begins with the default style.
 */
const navigationBar = requireOptionalNativeModule<{
  setStyle: (icons: "light" | "dark") => Promise<void>;
}>("ExpoNavigationBar");

/**
 * Sets the brightness of the navigation bar, and the colour behind the app, visible during startup,
 * rotation and resizing. The system keeps the colour for the next start, so temporary ones are
 * skipped.
 */
export function setWindowBackground(color: string, dark: boolean, isPassing: boolean): void {
  navigationBar?.setStyle(dark ? "light" : "dark").catch(() => {});
  if (!isPassing) setBackgroundColorAsync(color).catch(() => {});
}
