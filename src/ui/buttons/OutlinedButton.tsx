/*
 * Draws a pill with a border, a label and an optional icon in one tint. The content is built once
 * and then placed either on a frosted panel or in a plain view, which carries the border and the
 * owner's style. The pressable fills that container and reacts to the touch.
 */
import {
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from "react-native";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { Text } from "@/ui/text/Text";
import { PlatformPressable } from "./PlatformPressable";

interface Props {
  label: string;
  onPress: () => void;
  icon?: GlyphName;
  /** Colour of label, glyph and border; the error colour by default. */
  color?: string;
  backgroundColor?: string;
  /**
   * Takes precedence over backgroundColor, which the frosted panel does not receive.
   */
  frosted?: boolean;
  height?: number;
  fontSize?: number;
  fontFamily?: string;
  haptic?: boolean;
  disabled?: boolean;
  /**
   * A value of 1 makes the label shrink to fit; any other value, or none, leaves the font size
   * alone and limits the lines.
   */
  numberOfLines?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

export function OutlinedButton({
  label,
  onPress,
  icon,
  color,
  backgroundColor = "transparent",
  frosted = false,
  height = 52,
  fontSize = 15,
  fontFamily = Fonts.medium,
  haptic = true,
  disabled = false,
  numberOfLines,
  style,
  accessibilityLabel = label,
  accessibilityHint,
}: Props) {
  const colors = useM3Colors();
  const { width } = useWindowDimensions();
  // Disabled wins over a colour set by the owner: label, icon and border all turn to the text
  // colour at about 38 percent.
  const tint = disabled ? `${colors.onSurface}61` : (color ?? colors.error);
  const text = [styles.label, { fontSize, fontFamily, color: tint }];
  // Half the height as radius gives round ends: 52 gives 26. The height is fixed, so it must leave
  // room for all the lines allowed.
  const pill = [styles.pill, { height, borderRadius: height / 2, borderColor: tint }];
  const content = (
    <PlatformPressable
      disabled={disabled}
      onPress={() => {
        // The haptic comes before the action, so it is felt even if the action throws.
        if (haptic) hapticTabSwitch();
        onPress();
      }}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      style={[styles.content, { borderRadius: height / 2 }]}
    >
      {icon && <FaIcon name={icon} size={fontSize + 1} color={tint} solid />}
      {numberOfLines === 1 ? (
        <ShrinkingText room={width} minimumFontScale={0.5} style={text}>
          {label}
        </ShrinkingText>
      ) : (
        <Text numberOfLines={numberOfLines} style={text}>
          {label}
        </Text>
      )}
    </PlatformPressable>
  );
  // The owner's style comes last in both cases and so can override the pill's own border, height
  // or radius.
  return frosted ? (
    <FrostedGlass style={[pill, style]}>{content}</FrostedGlass>
  ) : (
    <View style={[pill, { backgroundColor }, style]}>{content}</View>
  );
}

/**
 * Clipping keeps the ripple and the background within the round ends.
 */
const styles = StyleSheet.create({
  pill: { borderWidth: 1, overflow: "hidden" },
  content: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    paddingHorizontal: 20,
    gap: 8,
  },
  label: { letterSpacing: 0.1, flexShrink: 1 },
});
