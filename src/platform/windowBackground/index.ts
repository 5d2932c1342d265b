import { setBackgroundColorAsync } from "expo-system-ui";

/**
 * What shows behind the app while it starts, turns or resizes. The system keeps it for the next start,
 * which a passing colour must not reach.
 */
export function setWindowBackground(color: string, _dark: boolean, isPassing: boolean): void {
  if (!isPassing) setBackgroundColorAsync(color).catch(() => {});
}
