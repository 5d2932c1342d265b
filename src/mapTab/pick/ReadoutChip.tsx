/*
 * A pill with an icon and one line of text that can be pressed, coloured from the current theme.
 * It holds no state: the parent changes `label` in response to `onPress`.
 */
import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import {
  PILL_LABEL_PADDING,
  PILL_LABEL_TEXT_STYLE,
  PILL_RADIUS,
} from "@/ui/choice/ExpandingPillToggle";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  label: string;
  icon: GlyphName;
  onPress: () => void;
  accessibilityLabel?: string;
  accessibilityHint: string;
}

/**
 * Without a label of its own, a screen reader gets the visible text. The hint reaches the
 * pressable through `rest`.
 */
export function ReadoutChip({ label, icon, onPress, accessibilityLabel = label, ...rest }: Props) {
  const colors = useM3Colors();
  return (
    <PlatformPressable
      {...rest}
      accessibilityLabel={accessibilityLabel}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: colors.secondaryContainer }, secondaryBorder(colors)]}
    >
      <FaIcon name={icon} size={16} color={colors.onSecondaryContainer} solid style={styles.icon} />
      <Text
        numberOfLines={1}
        style={[PILL_LABEL_TEXT_STYLE, styles.label, { color: colors.onSecondaryContainer }]}
      >
        {label}
      </Text>
    </PlatformPressable>
  );
}

/**
 * Pill and label may both shrink, so a long text is cut within the pill instead of pushing it out
 * of its row. For the pill this needs a parent that lays out in a row.
 */
const styles = StyleSheet.create({
  pill: {
    height: PILL_COLLAPSED_SIZE,
    borderRadius: PILL_RADIUS,
    paddingEnd: PILL_LABEL_PADDING,
    flexDirection: "row",
    alignItems: "center",
    flexShrink: 1,
  },
  icon: { width: PILL_COLLAPSED_SIZE },
  label: { flexShrink: 1 },
});
