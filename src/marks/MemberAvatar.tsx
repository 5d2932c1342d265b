import { Image, StyleSheet, View } from "react-native";
import type { M3Colors } from "@/theme/types";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { GLYPHS } from "@/ui/icons/glyphs";

/** The glyph another member has chosen; "user" if this version doesn't have it. */
export function memberGlyph(icon: string | null | undefined): GlyphName {
  return icon && Object.hasOwn(GLYPHS, icon) ? (icon as GlyphName) : "user";
}

const GLYPH_SHARE = 9 / 22;

interface Props {
  photo?: string | null | undefined;
  icon?: string | null | undefined;
  size: number;
  colors: M3Colors;
  /** Corner radius; a circle by default. */
  radius?: number;
}

/** Avatar of a rally member: the photo, or a glyph if there is none. */
export function MemberAvatar({ photo, icon, size, colors, radius }: Props) {
  const circle = { width: size, height: size, borderRadius: radius ?? size / 2 };
  return (
    <View aria-hidden style={[styles.circle, circle, { backgroundColor: colors.primaryContainer }]}>
      <FaIcon
        name={memberGlyph(icon)}
        size={Math.round(size * GLYPH_SHARE)}
        color={colors.onPrimaryContainer}
        solid
      />
      {photo && <Image source={{ uri: photo }} style={[styles.photo, circle]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: "center", justifyContent: "center", overflow: "hidden" },
  photo: { position: "absolute" },
});
