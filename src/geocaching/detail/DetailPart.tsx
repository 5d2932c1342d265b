/*
 * Gives the parts of a listing a common look: a small muted heading with whatever content the
 * caller nests below it. The text component beside it is the usual content for plain strings, but
 * the two do not depend on each other.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** A titled section of a listing. */
export function DetailPart({ label, children }: { label: string; children: ReactNode }) {
  const { onSurfaceVariant } = useM3Colors();
  return (
    <View style={styles.part}>
      <Text role="heading" aria-level={2} style={[styles.label, { color: onSurfaceVariant }]}>
        {label}
      </Text>
      {children}
    </View>
  );
}

/**
 * The text is selectable so that the user can copy it, for instance the coordinates.
 */
export function DetailText({ children }: { children: string }) {
  const { onSurface } = useM3Colors();
  return (
    <Text selectable style={[styles.text, { color: onSurface }]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  part: { gap: 6 },
  label: { fontFamily: Fonts.medium, fontSize: 13 },
  text: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 22 },
});
