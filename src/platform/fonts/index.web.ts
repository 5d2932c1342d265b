import { useFonts } from "expo-font";
import { useEffect, useState } from "react";

export { fetchFontFiles } from "./fetchFontFiles";

/** Font loading timeout. The page then shows the system font until the fonts arrive. */
const TIMEOUT_MS = 3000;

/** True once the fonts have loaded, failed or timed out; the system font replaces missing ones. */
export function useFontFiles(files: Record<string, number>): boolean {
  const [loaded, error] = useFonts(files);
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, []);
  return loaded || error !== null || late;
}
