/*
 * Fills the place of a list without rows with a centered icon, a title and, if given, a subtitle.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * Also serves as the props of EmptyList, so a caller can prepare an empty state as one object and
 * pass it on.
 */
export interface EmptyState {
  icon: GlyphName;
  title: string;
  subtitle?: string;
  /** Space at the bottom that floating controls cover. */
  bottomRoom?: number;
}

/**
 * Also the default at the bottom, which keeps the content in the middle. More room there moves it
 * up by half the difference: a bottomRoom of 96 raises it by 32.
 */
const PADDING = 32;

/** Empty state of a list. */
export function EmptyList({ icon, title, subtitle, bottomRoom = PADDING }: EmptyState) {
  const colors = useM3Colors();
  return (
    <View style={[styles.view, { paddingBottom: bottomRoom }]}>
      <FaIcon name={icon} size={56} color={colors.outlineVariant} solid />
      <Text style={[styles.title, { color: colors.onSurface }]}>{title}</Text>
      {subtitle && (
        <Text style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>{subtitle}</Text>
      )}
    </View>
  );
}

/**
 * The view has to fill its parent, or there would be no free height to center in. The
 * paddingBottom set by the component takes precedence over the general padding here.
 */
const styles = StyleSheet.create({
  view: { flex: 1, alignItems: "center", justifyContent: "center", padding: PADDING, gap: 8 },
  title: {
    marginTop: 12,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 18,
    lineHeight: 24,
  },
  subtitle: { textAlign: "center", fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
