import { useFonts } from "expo-font";
import { useEffect, useState } from "react";

export { fetchFontFiles } from "./fetchFontFiles";

/** How long a page stays empty for a font that is still on its way; it then changes in place. */
const PATIENCE_MS = 3000;

/** True once the fonts are loaded, have failed or take too long: the system's stand in for them. */
export function useFontFiles(files: Record<string, number>): boolean {
  const [loaded, error] = useFonts(files);
  const [late, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return loaded || error !== null || late;
}
