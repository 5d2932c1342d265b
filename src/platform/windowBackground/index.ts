import { setBackgroundColorAsync } from "expo-system-ui";

/** What shows behind the app while it starts, turns or resizes. */
export function setWindowBackground(color: string, _dark: boolean): void {
  setBackgroundColorAsync(color).catch(() => {});
}
