/*
 * Renders the name on one line, for row contents that pass in their own text scale; the glyph
 * grows with the same scale, being 12 px at a scale of 1.
 */
import { StyleSheet, View } from "react-native";
import { hasNotes } from "@/pins/noteLinks";
import type { Pin, TrashedPin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { NAME_TEXT, scaledText } from "./metrics";

interface Props {
  pin: Pin | TrashedPin;
  textScale: number;
}

/** A pin's name, with a glyph if it has notes. */
export function PinNameLine({ pin, textScale }: Props) {
  const colors = useM3Colors();
  return (
    <View style={styles.line}>
      <Text
        numberOfLines={1}
        style={[styles.name, scaledText(NAME_TEXT, textScale), { color: colors.onSurface }]}
      >
        {pin.name}
      </Text>
      {hasNotes(pin.notes) && (
        <FaIcon name="note-sticky" size={12 * textScale} color={colors.onSurfaceVariant} solid />
      )}
    </View>
  );
}

/**
 * The name may shrink but doesn't grow: a long name is cut off to leave room for the glyph, and
 * after a short one the glyph follows directly.
 */
const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  name: { flexShrink: 1, fontFamily: Fonts.semiBold },
});
