/*
 * Draws one row of the open menu, a label chip beside the button passed as children, and lets it
 * grow out of the main button. The row holds no state: the parent passes one shared progress from
 * 0 to 1, and itemWindow picks the part of it in which this row moves. From that part the animated
 * style derives display, opacity, offset and size together, so they can't drift apart. Touches and
 * accessibility follow the open flag instead, so they switch at once while the animation is still
 * running.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BetaPill } from "@/ui/text/BetaPill";
import { Text } from "@/ui/text/Text";
import { type FabSizes, itemWindow } from "./fabLayout";

interface Props {
  /** 0 is next to the main button. */
  index: number;
  /**
   * Number of items in this item's own column, not in the whole menu; it sets the stagger.
   */
  count: number;
  label: string;
  beta?: boolean;
  open: boolean;
  progress: SharedValue<number>;
  sizes: FabSizes;
  /** Label and button in reverse order, for a menu at the start of the screen. */
  reversed: boolean;
  children: ReactNode;
}

/** One action of the open menu, with its label. */
export function FabMenuItem({
  index,
  count,
  label,
  beta,
  open,
  progress,
  sizes,
  reversed,
  children,
}: Props) {
  const colors = useM3Colors();
  const { main, item, gap, scale } = sizes;
  // With 3 items, index 1 gets the window 0.12 to 0.74, so at a progress of 0.43 it is half grown.
  const [from, to] = itemWindow(index, count);
  // Distance from this item's centre down to the main button's centre, so a closed item sits
  // behind the button. At full scale that is 26 + 12 + 30 = 68 for index 0, and 64 more for each
  // further index.
  const collapse = item / 2 + gap + main / 2 + index * (item + gap);
  const grow = useAnimatedStyle(() => {
    // Clamping holds the value at 0 before the window and at 1 after it; without it, late items
    // would get a negative opacity.
    const shown = interpolate(progress.get(), [from, to], [0, 1], "clamp");
    return {
      // Not focusable while the menu is closed.
      display: shown === 0 ? "none" : "flex",
      opacity: shown,
      transform: [{ translateY: (1 - shown) * collapse }, { scale: 0.4 + 0.6 * shown }],
    };
  });
  return (
    <Animated.View
      pointerEvents={open ? "box-none" : "none"}
      aria-hidden={!open}
      style={[
        styles.row,
        { flexDirection: reversed ? "row-reverse" : "row", gap, marginBottom: gap },
        grow,
      ]}
    >
      <View
        aria-hidden
        style={[
          styles.chip,
          {
            backgroundColor: colors.surfaceContainerHigh,
            borderRadius: 8 * scale,
            paddingHorizontal: 10 * scale,
            paddingVertical: 6 * scale,
            gap: 6 * scale,
          },
        ]}
      >
        <Text
          numberOfLines={1}
          style={[styles.label, { color: colors.onSurface, fontSize: 13 * scale }]}
        >
          {label}
        </Text>
        {beta && <BetaPill scale={scale} />}
      </View>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: "center", justifyContent: "flex-end" },
  chip: { flexDirection: "row", alignItems: "center", flexShrink: 1, pointerEvents: "none" },
  label: { fontFamily: Fonts.medium, flexShrink: 1 },
});
