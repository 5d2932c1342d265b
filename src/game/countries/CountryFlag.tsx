import { fetchFontFiles } from "@/platform/fonts";
import { Text } from "@/ui/text/Text";
import { FLAG_FONT } from "./flagFont";

// No earlier than with the first screen that shows flags.
fetchFontFiles(FLAG_FONT.files);

const REGIONAL_A = 0x1f1e6;

/** Two letters of their own alphabet, which fonts draw as one flag. */
export function getCountryFlag(code: string): string {
  const letters = [...code.toUpperCase()].map(
    (letter) => REGIONAL_A + letter.charCodeAt(0) - "A".charCodeAt(0),
  );
  return String.fromCodePoint(...letters);
}

/** Its country's name stands beside it. */
export function CountryFlag({ code, size }: { code: string; size: number }) {
  return (
    <Text
      aria-hidden
      style={{ fontFamily: FLAG_FONT.family, fontSize: size, lineHeight: Math.round(size * 1.25) }}
    >
      {getCountryFlag(code)}
    </Text>
  );
}
