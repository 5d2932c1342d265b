/*
 * A chip that animates between its two states. The caller owns the selection; when it changes, an
 * effect drives two shared values, one for shape and colours and one for a short growth. The
 * animated style derives the look from both, so the frames in between need no React render.
 */
import { useEffect, useRef } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  Easing,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import {
  BUTTON_GROUP_DESELECT_MS,
  BUTTON_GROUP_SELECT_SPRING,
  buttonGroupBump,
} from "@/ui/choice/buttonGroup";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

const HEIGHT = 34;
const CHIP_RADIUS_UNSELECTED = 8;
/**
 * Half the height makes the ends full semicircles: a radius of 17 at a height of 34.
 */
const CHIP_RADIUS_SELECTED = HEIGHT / 2;
/** A selected chip grows by 2.25 px for a moment. */
const CHIP_BUMP_SCALE = 2.25 / HEIGHT;
const DESELECT = { duration: BUTTON_GROUP_DESELECT_MS, easing: Easing.out(Easing.quad) };

interface Props {
  label: string;
  icon?: GlyphName | undefined;
  selected: boolean;
  onPress: () => void;
}

/** Filter chip; any number of a group's chips can be selected. */
export function Chip({ label, icon, selected, onPress }: Props) {
  const colors = useM3Colors();
  // Starts at the final value, so a chip that mounts selected shows its end state at once.
  const selection = useSharedValue(selected ? 1 : 0);
  const bump = useSharedValue(0);
  // Lets the effect tell a change to selected from the first run, so that preselected chips do not
  // all bump when the form opens.
  const wasSelected = useRef(selected);
  useEffect(() => {
    // Selecting springs, deselecting eases out over a fixed time.
    selection.set(selected ? withSpring(1, BUTTON_GROUP_SELECT_SPRING) : withTiming(0, DESELECT));
    if (selected && !wasSelected.current) bump.set(buttonGroupBump());
    wasSelected.current = selected;
  }, [selected, selection, bump]);

  const { surfaceContainer, secondaryContainer, outlineVariant } = colors;
  // A spring can overshoot 1, so the radius is clamped to stay between 8 and 17. The growth is a
  // scale and takes no layout space, so neighbouring chips do not move; at a bump of 1 the chip is
  // 34 + 2.25 px high.
  const look = useAnimatedStyle(() => ({
    borderRadius: interpolate(
      selection.get(),
      [0, 1],
      [CHIP_RADIUS_UNSELECTED, CHIP_RADIUS_SELECTED],
      "clamp",
    ),
    backgroundColor: interpolateColor(
      selection.get(),
      [0, 1],
      [surfaceContainer, secondaryContainer],
    ),
    borderColor: interpolateColor(selection.get(), [0, 1], [outlineVariant, secondaryContainer]),
    transform: [{ scale: 1 + CHIP_BUMP_SCALE * bump.get() }],
  }));
  const color = selected ? colors.onSecondaryContainer : colors.onSurfaceVariant;
  // The check takes the place of the chip's own icon, so the selection does not show by colour
  // alone. A chip without an icon gets wider when selected.
  const glyph = selected ? "check" : icon;
  return (
    <Animated.View style={[styles.chip, look]}>
      <PlatformPressable
        haptic={hapticTabSwitch}
        scrollCancel
        hitSlop={{ top: 5, bottom: 5 }}
        accessibilityLabel={label}
        accessibilityState={{ selected }}
        onPress={onPress}
        style={styles.press}
      >
        {glyph && <FaIcon name={glyph} size={12} color={color} solid />}
        <Text style={[styles.label, { color }]}>{label}</Text>
      </PlatformPressable>
    </Animated.View>
  );
}

/**
 * The hit slop of 5 above and below extends the 34 px to a touch height of 44.
 */
const styles = StyleSheet.create({
  chip: { height: HEIGHT, borderWidth: 1 },
  press: {
    flex: 1,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: HEIGHT / 2,
  },
  label: { fontFamily: Fonts.medium, fontSize: 14 },
});
