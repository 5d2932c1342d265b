import { requireOptionalNativeModule } from "expo";
import { setBackgroundColorAsync } from "expo-system-ui";

/**
 * Of expo-navigation-bar, whose own function skips a style that it has set before, although a window
 * that is opened again has the default one.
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
