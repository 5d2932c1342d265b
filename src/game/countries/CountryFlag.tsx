import { fetchFontFiles } from "@/platform/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { FLAG_FONT } from "./flagFont";

// Loads the font with the first screen that shows flags.
fetchFontFiles(FLAG_FONT.files);

/** Dimmed in night mode. */
const NIGHT_OPACITY = 0.35;
const REGIONAL_A = 0x1f1e6;

/** The flag emoji of a country code. */
export function getCountryFlag(code: string): string {
  const letters = [...code.toUpperCase()].map(
    (letter) => REGIONAL_A + letter.charCodeAt(0) - "A".charCodeAt(0),
  );
  return String.fromCodePoint(...letters);
}

/** Hidden from screen readers, since the country's name is next to it. */
export function CountryFlag({ code, size }: { code: string; size: number }) {
  const { nightMode } = useM3Colors();
  return (
    <Text
      aria-hidden
      style={{
        fontFamily: FLAG_FONT.family,
        fontSize: size,
        lineHeight: Math.round(size * 1.25),
        opacity: nightMode ? NIGHT_OPACITY : 1,
      }}
    >
      {getCountryFlag(code)}
    </Text>
  );
}
