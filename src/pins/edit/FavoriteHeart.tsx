/*
 * Draws a round heart button whose value belongs to the parent: a press reports the opposite
 * value, and the heart changes when the parent passes it back. The press also sets a ref, by which
 * the effect tells the user's own change from one that comes from elsewhere. Only the former makes
 * the heart leap.
 */
import { useEffect, useRef } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { resolveGroupColor } from "@/marks/groupColors";
import { hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

/**
 * Size of the heart relative to the circle: for a size of 52, 52 × 0.42 = 21.84, rounded to 22.
 */
const GLYPH_SHARE = 0.42;

interface Props {
  value: boolean;
  onValueChange: (value: boolean) => void;
  size: number;
}

/** Favourite toggle, with an animation when it is switched on. */
export function FavoriteHeart({ value, onValueChange, size }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const scale = useSharedValue(1);
  const pressed = useRef(false);
  // A heart that is already on when it mounts stays still, since nothing was pressed.
  useEffect(() => {
    if (value && pressed.current) {
      scale.set(
        withSequence(
          withTiming(1.28, { duration: 130 }),
          withSpring(1, { damping: 9, stiffness: 220 }),
        ),
      );
    }
    // Also reset after switching off, so that the old press can't animate a later change from
    // outside.
    pressed.current = false;
  }, [value, scale]);
  const leap = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <PlatformPressable
      accessibilityLabel={t("home.favorite")}
      accessibilityHint={t(value ? "a11y.pin.unfavoriteHint" : "a11y.pin.favoriteHint")}
      accessibilityState={{ selected: value }}
      haptic={hapticCategoryPick}
      onPress={() => {
        // Must be set before the parent is told, so that the effect for the new value finds it.
        pressed.current = true;
        onValueChange(!value);
      }}
      style={[
        styles.circle,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: colors.surfaceContainerHighest,
        },
      ]}
    >
      <Animated.View style={leap}>
        <FaIcon
          name="heart"
          size={Math.round(size * GLYPH_SHARE)}
          color={value ? resolveGroupColor("pellmoraRed", colors) : colors.onSurfaceVariant}
          solid={value}
        />
      </Animated.View>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ circle: { alignItems: "center", justifyContent: "center" } });
