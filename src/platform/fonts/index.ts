import { useFonts } from "expo-font";

export { fetchFontFiles } from "./fetchFontFiles";

/** True once the fonts have loaded or failed; after a failure the system font is used. */
export function useFontFiles(files: Record<string, number>): boolean {
  const [loaded, error] = useFonts(files);
  return loaded || error !== null;
}
