import { useFonts } from "expo-font";

export { fetchFontFiles } from "./fetchFontFiles";

/** True once the fonts are loaded, or have failed: texts are then drawn with the system's font. */
export function useFontFiles(files: Record<string, number>): boolean {
  const [loaded, error] = useFonts(files);
  return loaded || error !== null;
}
