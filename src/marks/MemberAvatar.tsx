import { Image, StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { GLYPHS } from "@/ui/icons/glyphs";

/** Other phones choose it, perhaps one that this version doesn't have. */
export function memberGlyph(icon: string | null | undefined): GlyphName {
  return icon && Object.hasOwn(GLYPHS, icon) ? (icon as GlyphName) : "user";
}

const GLYPH_SHARE = 9 / 22;

interface Props {
  photo?: string | null | undefined;
  icon?: string | null | undefined;
  size: number;
  /** Of its corners; round by default. */
  radius?: number;
}

/** Somebody who shares their position. The glyph stands in for a photo that doesn't load. */
export function MemberAvatar({ photo, icon, size, radius }: Props) {
  const colors = useM3Colors();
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
