import { Image, StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

const GLYPH_SHARE = 9 / 22;

interface Props {
  photo?: string | null | undefined;
  icon?: GlyphName | null | undefined;
  size: number;
}

/** Somebody who shares their position. */
export function MemberAvatar({ photo, icon, size }: Props) {
  const colors = useM3Colors();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (photo) return <Image aria-hidden source={{ uri: photo }} style={circle} />;
  return (
    <View aria-hidden style={[styles.circle, circle, { backgroundColor: colors.primaryContainer }]}>
      <FaIcon
        name={icon || "user"}
        size={Math.round(size * GLYPH_SHARE)}
        color={colors.onPrimaryContainer}
        solid
      />
    </View>
  );
}

const styles = StyleSheet.create({ circle: { alignItems: "center", justifyContent: "center" } });
