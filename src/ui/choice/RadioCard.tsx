/*
 * Shows one option of a radio group as a card with a check mark. The card keeps no state: a press
 * goes to the owner, and `checked` comes back to colour the border and the mark.
 * `PlatformPressable` handles the press, including the haptic before `onPress` and the dropping of
 * second taps.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  title: string;
  /**
   * Spoken after the title as part of the card's label. An empty text is left out of the drawing.
   */
  subtitle?: string;
  /** Below the subtitle; hidden from screen readers. */
  footnote?: string;
  /**
   * Comes before `picture` if both are given.
   */
  icon?: GlyphName;
  /** Shown before the texts. */
  picture?: ReactNode;
  checked: boolean;
  /**
   * Also called when the card is already checked, so the owner must accept a repeated choice.
   */
  onPress: () => void;
  haptic?: () => void;
}

/** A radio option with a description; needs a parent with the role "radiogroup". */
export function RadioCard(props: Props) {
  const { title, subtitle, footnote, icon, picture, checked, onPress, haptic } = props;
  const colors = useM3Colors();
  // `scrollCancel` delays the pressed state, as these cards sit in scrolling content. With the
  // role "radio", the state reaches screen readers through `aria-checked`; no selected state is
  // passed.
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      accessibilityLabel={listed([title, subtitle])}
      haptic={haptic}
      onPress={onPress}
      style={[
        styles.card,
        { backgroundColor: colors.surfaceContainer },
        { borderColor: checked ? colors.primary : "transparent" },
      ]}
    >
      {icon && (
        <View style={styles.icon}>
          <FaIcon name={icon} size={20} color={colors.primary} solid />
        </View>
      )}
      {picture}
      <View style={styles.texts}>
        <Text style={[styles.title, { color: colors.onSurface }]}>{title}</Text>
        {subtitle ? (
          <Text style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>{subtitle}</Text>
        ) : null}
        {footnote ? (
          <Text style={[styles.footnote, { color: colors.onSurfaceVariant }]}>{footnote}</Text>
        ) : null}
      </View>
      <View
        style={[
          styles.mark,
          checked
            ? { borderColor: colors.primary, backgroundColor: colors.primary }
            : { borderColor: colors.onSurfaceVariant },
        ]}
      >
        {checked && <FaIcon name="check" size={12} color={colors.onPrimary} solid />}
      </View>
    </PlatformPressable>
  );
}

/**
 * The card has its 2 wide border in both states, transparent when unchecked, so that choosing it
 * doesn't shift the content. `texts` takes the free width, which keeps the mark at the trailing
 * edge.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    padding: 18,
    borderWidth: 2,
    borderRadius: 20,
  },
  icon: { width: 24, alignItems: "center" },
  texts: { flex: 1, gap: 4 },
  title: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  footnote: { marginTop: 4, fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
  mark: {
    width: 24,
    height: 24,
    borderWidth: 2,
    borderRadius: 12,
    alignItems: "center",
    justifyContent: "center",
  },
});
