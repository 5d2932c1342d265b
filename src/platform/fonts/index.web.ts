import { useFonts } from "expo-font";
import { useElapsed } from "@/lib/useElapsed";

export { fetchFontFiles } from "./fetchFontFiles";

/** Font loading timeout. The page then shows the system font until the fonts arrive. */
const TIMEOUT_MS = 3000;

/** True once the fonts have loaded, failed or timed out; the system font replaces missing ones. */
export function useFontFiles(files: Record<string, number>): boolean {
  const [loaded, error] = useFonts(files);
  const isLate = useElapsed(TIMEOUT_MS);
  return loaded || error !== null || isLate;
}
