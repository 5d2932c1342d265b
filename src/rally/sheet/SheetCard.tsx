import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  icon: GlyphName;
  title: string;
  children: ReactNode;
}

/** A card of the rally sheet: an icon, a heading and its content. */
export function SheetCard({ icon, title, children }: Props) {
  const colors = useM3Colors();
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      <View accessible role="heading" aria-label={title} style={styles.heading}>
        <FaIcon name={icon} size={16} color={colors.primary} solid />
        <Text style={[styles.title, { color: colors.onSurface }]}>{title}</Text>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, padding: 16, gap: 12 },
  heading: { flexDirection: "row", alignItems: "center", gap: 10 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
});
