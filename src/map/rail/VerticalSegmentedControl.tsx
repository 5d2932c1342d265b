/*
 * Shows one round button per option, with a single indicator that slides behind the selected one.
 * The selection belongs to the owner: a press only reports its key, and the indicator moves once
 * `value` comes back changed.
 */
import { StyleSheet, View } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { useTween } from "@/ui/useTween";
import { VSEG_GAP, VSEG_ICON_SIZE, VSEG_PADDING, VSEG_SIZE } from "./metrics";

const SLIDE = { duration: 200, easing: Easing.out(Easing.cubic) };

interface Props<Key extends string> {
  value: Key;
  options: readonly { key: Key; icon: GlyphName; label: string }[];
  /** Also called for a press on the selected option. */
  onChange: (key: Key) => void;
}

/** Segmented control with its options below each other. */
export function VerticalSegmentedControl<Key extends string>({
  value,
  options,
  onChange,
}: Props<Key>) {
  const colors = useM3Colors();
  // `findIndex` gives -1 for a value that matches no option; the clamp then marks the first option
  // instead of moving the indicator above the column.
  const active = Math.max(
    0,
    options.findIndex(({ key }) => key === value),
  );
  const position = useTween(active, SLIDE);
  // One step is a button plus a gap, 42 + 8 = 50 px, so index 2 rests at 100 px. The indicator is
  // rendered before the column, which keeps the icons on top of it.
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: position.get() * (VSEG_SIZE + VSEG_GAP) }],
  }));
  return (
    <FrostedGlass style={styles.pill}>
      <Animated.View
        aria-hidden
        style={[styles.round, styles.indicator, { backgroundColor: colors.primary }, slide]}
      />
      <View style={styles.column}>
        {options.map(({ key, icon, label }, index) => (
          <PlatformPressable
            key={key}
            accessibilityLabel={label}
            accessibilityState={{ selected: index === active }}
            onPress={() => {
              // Only a real change gives haptic feedback, but the key is reported either way.
              if (index !== active) hapticTabSwitch();
              onChange(key);
            }}
            style={styles.round}
          >
            <FaIcon
              name={icon}
              size={VSEG_ICON_SIZE}
              color={index === active ? colors.onPrimary : colors.onSurfaceVariant}
              solid
            />
          </PlatformPressable>
        ))}
      </View>
    </FrostedGlass>
  );
}

/**
 * The radius of 21 + 6 = 27 is half the width of 54, which makes the ends full half circles. The
 * indicator is positioned absolutely and therefore repeats the padding as its offset.
 */
const styles = StyleSheet.create({
  pill: { padding: VSEG_PADDING, borderRadius: VSEG_SIZE / 2 + VSEG_PADDING },
  column: { gap: VSEG_GAP },
  round: {
    width: VSEG_SIZE,
    height: VSEG_SIZE,
    borderRadius: VSEG_SIZE / 2,
    alignItems: "center",
    justifyContent: "center",
  },
  indicator: { position: "absolute", top: VSEG_PADDING, start: VSEG_PADDING },
});
