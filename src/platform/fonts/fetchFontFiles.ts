import { loadAsync } from "expo-font";

/** Asks for the fonts while the first screen is still being put together. */
export function fetchFontFiles(files: Record<string, number>): void {
  // Whoever waits for them hears of a failure.
  loadAsync(files).catch(() => {});
}
