/*
 * Stacks the map's round controls in one absolutely placed column and fades them together. Each
 * built-in control appears only when its props are given, while the group filter and the guidance
 * arrive as finished nodes below them. Safe-area insets and the window height decide the position
 * and the spacing.
 */
import type { ComponentProps, ReactNode } from "react";
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  type ViewStyle,
} from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import {
  MAP_CONTROL_GAP,
  MAP_TOP_CONTROL_INSET,
  RAIL_GAP,
  RAIL_RIGHT,
  VSEG_PILL_COLUMN_INSET,
} from "./metrics";
import { FitAllButton, NorthIndicator, RecenterButton } from "./RailButtons";
import { useSideControlsFade } from "./useSideControlsFade";

interface Props {
  /**
   * Leaving out one of these three props removes the control together with its room; passing it
   * with its own hidden state keeps the room, because `RailSlot` has a fixed size.
   */
  compass?: ComponentProps<typeof NorthIndicator>;
  recenter?: ComponentProps<typeof RecenterButton>;
  fitAll?: ComponentProps<typeof FitAllButton>;
  groupFilter?: ReactNode;
  /** Controls of the guidance. */
  guidance?: ReactNode;
  hidden?: boolean;
  style?: StyleProp<ViewStyle>;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/** Column of round controls at the end edge of a map; touches between them reach the map. */
export function MapRail({
  compass,
  recenter,
  fitAll,
  groupFilter,
  guidance,
  hidden = false,
  style,
  onLayout,
}: Props) {
  const { top } = useSafeAreaInsets();
  const isLow = useWindowDimensions().height < LOW_WINDOW_PX;
  const end = RAIL_RIGHT + useSideInsets().end;
  // The order in the style list matters: `style` may override the position and gap, but the fade
  // comes last so that its opacity and display win. Touches stop as soon as `hidden` is set,
  // before the fade has ended.
  const fade = useSideControlsFade(hidden);
  return (
    <Animated.View
      pointerEvents={hidden ? "none" : "box-none"}
      aria-hidden={hidden}
      onLayout={onLayout}
      style={[
        styles.rail,
        { top: top + MAP_TOP_CONTROL_INSET, end, gap: isLow ? MAP_CONTROL_GAP : RAIL_GAP },
        style,
        fade,
      ]}
    >
      {compass && <NorthIndicator {...compass} />}
      {recenter && <RecenterButton {...recenter} />}
      {fitAll && <FitAllButton {...fitAll} />}
      {groupFilter}
      {guidance}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  rail: {
    position: "absolute",
    paddingEnd: VSEG_PILL_COLUMN_INSET,
    alignItems: "flex-end",
  },
});
