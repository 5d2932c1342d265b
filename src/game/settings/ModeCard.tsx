/*
 * Draws one option of a radio group as a card with an icon, a title and a short description. The
 * parent decides whether it is selected; a tap only reports the card's own model.
 */
import { StyleSheet } from "react-native";
import type { BearingModel } from "@/rules/types";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  model: BearingModel;
  icon: GlyphName;
  title: string;
  /** Shown after the title in a lighter style. */
  titleTag?: string;
  blurb: string;
  /**
   * Sets the checked state for screen readers and the colour of the border.
   */
  selected: boolean;
  /**
   * Gets the card's model, so several cards can share one handler. It is also called when the card
   * is already selected.
   */
  onPress: (model: BearingModel) => void;
}

export function ModeCard({ model, icon, title, titleTag, blurb, selected, onPress }: Props) {
  const colors = useM3Colors();
  // For the spoken label only. Filtering drops a missing tag, so the title gets neither a trailing
  // space nor the word undefined.
  const fullTitle = [title, titleTag].filter(Boolean).join(" ");
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      accessibilityLabel={`${fullTitle}. ${blurb}`}
      haptic={hapticTabSwitch}
      onPress={() => onPress(model)}
      style={[
        styles.card,
        { backgroundColor: colors.surfaceContainer },
        { borderColor: selected ? colors.primary : "transparent" },
      ]}
    >
      <FaIcon name={icon} size={22} color={colors.primary} solid style={styles.icon} />
      <Text style={[styles.title, { color: colors.primary }]}>
        {title}
        {titleTag && (
          <Text style={[styles.tag, { color: colors.onSurfaceVariant }]}> {titleTag}</Text>
        )}
      </Text>
      <Text style={[styles.blurb, { color: colors.onSurfaceVariant }]}>{blurb}</Text>
    </PlatformPressable>
  );
}

/**
 * The border is 2 wide in both states and merely transparent when not selected; adding it on
 * selection would shift the content.
 */
const styles = StyleSheet.create({
  card: { flex: 1, gap: 6, padding: 14, borderWidth: 2, borderRadius: 16 },
  icon: { alignSelf: "flex-start" },
  title: { marginTop: 4, fontFamily: Fonts.bold, fontSize: 17, lineHeight: 22 },
  tag: { fontFamily: Fonts.regular },
  blurb: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
