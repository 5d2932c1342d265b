/*
 * Frames one group of form controls: a heading with the current value at the right, an optional
 * line of explanation, and the controls themselves as children. It keeps no state, so the caller
 * formats the value and updates it.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

interface Props {
  title: string;
  /**
   * Ready for display, including any unit; left out, the title stands alone in its row.
   */
  value?: string;
  subtitle?: string;
  children: ReactNode;
}

/** A titled section of the form with its current value. */
export function FormSection({ title, value, subtitle, children }: Props) {
  const colors = useM3Colors();
  return (
    <View style={styles.section}>
      <View style={styles.first}>
        <Text role="heading" aria-level={2} style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Text>
        {value && <Text style={[styles.value, { color: colors.primary }]}>{value}</Text>}
      </View>
      {subtitle && (
        <Text style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>{subtitle}</Text>
      )}
      {children}
    </View>
  );
}

/**
 * The subtitle's margin of -6 reduces the section's gap of 10 to 4, which ties it to the title and
 * not to the controls. A long title shrinks and wraps instead of pushing the value out of the row.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  first: { flexDirection: "row", alignItems: "baseline", justifyContent: "space-between", gap: 12 },
  title: { flexShrink: 1, fontFamily: Fonts.semiBold, fontSize: 16 },
  value: { fontFamily: Fonts.medium, fontSize: 15 },
  subtitle: { marginTop: -6, fontFamily: Fonts.regular, fontSize: 13 },
});
