/*
 * Lays out an icon, a message and optional extras in one bar, then picks the bar's wrapper by what
 * can be pressed. With an `action` only its button reacts, with `onPress` the whole bar does, and
 * with neither the bar is a status text for screen readers. It has no timer or state: whoever
 * renders it decides when it goes.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  icon: GlyphName;
  iconSolid?: boolean;
  message: string;
  /** Not used together with `action`. */
  onPress?: () => void;
  /** A hint that a press closes the snackbar, not a button of its own. */
  showClose?: boolean;
  action?: { label: string; onPress: () => void };
  style?: StyleProp<ViewStyle>;
}

/** A short notice that teaches something or offers to undo it. */
export function CoachSnackbar({
  icon,
  iconSolid,
  message,
  onPress,
  showClose,
  action,
  style,
}: Props) {
  const colors = useM3Colors();
  const color = colors.inverseOnSurface;
  const bar = [styles.bar, { backgroundColor: colors.inverseSurface }, style];
  // Shared by all three wrappers below. The ripple colour gets its alpha by appending hex digits,
  // 33 being 51 of 255 or 20 %, so `inversePrimary` has to be a six-digit hex colour.
  const content = (
    <>
      <FaIcon name={icon} size={16} color={color} solid={iconSolid} />
      <Text style={[styles.message, { color }]}>{message}</Text>
      {action && (
        <PlatformPressable
          accessibilityLabel={action.label}
          onPress={action.onPress}
          rippleColor={`${colors.inversePrimary}33`}
          style={styles.action}
        >
          <Text style={[styles.actionLabel, { color: colors.inversePrimary }]}>{action.label}</Text>
        </PlatformPressable>
      )}
      {showClose && <FaIcon name="xmark" size={14} color={color} style={styles.close} />}
    </>
  );
  // Checked first so that a button never sits inside a pressable bar; an `onPress` passed as well
  // is ignored.
  if (action) return <View style={bar}>{content}</View>;
  if (onPress) {
    return (
      <PlatformPressable accessibilityLabel={message} onPress={onPress} style={bar}>
        {content}
      </PlatformPressable>
    );
  }
  return (
    <View accessible role="status" aria-live="polite" aria-label={message} style={bar}>
      {content}
    </View>
  );
}

/**
 * The action's negative margins cancel its padding: the button is 18 + 2 * 12 = 42 px high to the
 * touch but adds only 18 px to the row, so the bar is no higher than with a one-line message.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    boxShadow: "0 2px 6px rgba(0,0,0,0.3)",
  },
  message: {
    flex: 1,
    fontFamily: Fonts.semiBold,
    fontSize: 13,
    lineHeight: 18,
    letterSpacing: 0.2,
  },
  action: {
    paddingVertical: 12,
    paddingHorizontal: 8,
    borderRadius: 12,
    marginVertical: -12,
    marginEnd: -8,
  },
  actionLabel: {
    fontFamily: Fonts.semiBold,
    fontSize: 14,
    lineHeight: 18,
    letterSpacing: 0.2,
  },
  close: { alignSelf: "flex-start", opacity: 0.7 },
});
