import { loadAsync } from "expo-font";

/** Starts loading the fonts early, while the first screen is still being prepared. */
export function fetchFontFiles(files: Record<string, number>): void {
  // `useFontFiles` handles errors.
  loadAsync(files).catch(() => {});
}
