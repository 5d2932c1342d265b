/*
 * Draws the icon set as a wrapping grid in three passes, one for each style of glyph. The lists
 * are built once when the module loads, so a glyph added to GLYPHS appears without a change here,
 * unless it is a brand.
 */
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { GLYPHS, REGULAR_GLYPHS } from "@/ui/icons/glyphs";

/**
 * Brands are listed by hand, because they need the brand flag to be drawn.
 */
const BRANDS = ["apple", "dev", "discord", "google"] as const;
/**
 * The cast lets includes take any string; the literal tuple would accept its own four names only.
 */
const isBrand = (name: string) => (BRANDS as readonly string[]).includes(name);
/**
 * Leaves out the brands, which would otherwise also be drawn as solid glyphs.
 */
const NAMES = (Object.keys(GLYPHS) as GlyphName[]).filter((name) => !isBrand(name));

/** All solid glyphs, then the outlined ones, then the brands. */
export function IconSection() {
  const { onSurface: color, primary } = useM3Colors();
  return (
    <View style={styles.grid}>
      {NAMES.map((name) => (
        <FaIcon key={name} name={name} size={20} color={color} solid style={styles.icon} />
      ))}
      {NAMES.filter((name) => REGULAR_GLYPHS.has(name)).map((name) => (
        <FaIcon key={name} name={name} size={20} color={primary} style={styles.icon} />
      ))}
      {BRANDS.map((name) => (
        <FaIcon key={name} name={name} size={20} color={color} brand style={styles.icon} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: "row", flexWrap: "wrap", gap: 8, paddingHorizontal: 16 },
  icon: { width: 28 },
});
