import { setBackgroundColorAsync } from "expo-system-ui";

/**
 * Sets the colour behind the app, visible during startup, rotation and resizing. The system keeps
 * it for the next start, so temporary colours are skipped.
 */
export function setWindowBackground(color: string, _dark: boolean, isPassing: boolean): void {
  if (!isPassing) setBackgroundColorAsync(color).catch(() => {});
}
