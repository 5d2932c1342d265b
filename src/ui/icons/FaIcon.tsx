/*
 * Draws an icon as a single character of an icon font. The name gives the code point and, together
 * with the style flags, the font. Font scaling is off and the line height equals the size, so the
 * icon keeps the size it was given. The layout direction is read once, at load, to fix which icons
 * are mirrored.
 */
import { type StyleProp, type TextStyle } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { GLYPH_FONTS } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { GLYPHS, REGULAR_GLYPHS } from "./glyphs";

export type GlyphName = keyof typeof GLYPHS;

/** Icons with a direction, which are mirrored in right-to-left layouts. */
const MIRRORED: ReadonlySet<GlyphName> = IS_RTL
  ? new Set(["right-to-bracket", "right-from-bracket", "arrow-right-from-bracket", "file-import"])
  : new Set();
const MIRROR = { transform: [{ scaleX: -1 }] };

interface Props {
  name: GlyphName;
  size: number;
  color: string;
  /** Solid style; many icons have no other. */
  solid?: boolean;
  /**
   * Wins over `solid` and over the fallback to the solid font.
   */
  brand?: boolean;
  style?: StyleProp<TextStyle>;
}

/** Font Awesome icon; hidden from screen readers. */
export function FaIcon({ name, size, color, solid, brand, style }: Props) {
  // An icon without a regular glyph uses the solid font even if `solid` isn't set.
  const filled = solid || !REGULAR_GLYPHS.has(name);
  const fontFamily = brand ? GLYPH_FONTS.brand : filled ? GLYPH_FONTS.solid : GLYPH_FONTS.regular;
  // `style` comes last, so a `transform` in it replaces the mirroring instead of adding to it.
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      selectable={false}
      style={[
        {
          fontFamily,
          fontSize: size,
          lineHeight: size,
          color,
          textAlign: "center",
          includeFontPadding: false,
        },
        MIRRORED.has(name) && MIRROR,
        style,
      ]}
    >
      {String.fromCodePoint(GLYPHS[name])}
    </Text>
  );
}
