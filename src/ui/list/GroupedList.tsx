/*
 * Gives the rows of a list one swipe state through a context, so that swiping a row can reshape
 * and shift its neighbors. The rows read its shared values inside animated styles, so a swipe
 * moves them without a React render. Rows outside a list, or described by a position alone, keep
 * their plain corners and don't move.
 */
import { createContext, type ReactNode, useContext, useState } from "react";
import { type StyleProp, StyleSheet, type ViewStyle } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import {
  cornerStyle,
  groupedCornerRadii,
  type GroupedRow,
  neighborOffset,
  swipedCorners,
} from "./groupedRows";
import { createGroupedSwipe, type GroupedSwipeState } from "./groupedSwipe";

const SwipeContext = createContext<GroupedSwipeState | null>(null);

/** Shares the swipe state between the rows of a list. */
export function GroupedList({ children }: { children?: ReactNode }) {
  // The state keeps one object for the list's lifetime, so the context value doesn't change when
  // the list renders again.
  const [swipe] = useState(createGroupedSwipe);
  return <SwipeContext value={swipe}>{children}</SwipeContext>;
}

/** Null outside every `GroupedList`. */
export function useGroupedSwipe(): GroupedSwipeState | null {
  return useContext(SwipeContext);
}

/** Corner radii of a row, animated by the list's swipe. */
export function useGroupedCornerStyle(item: GroupedRow) {
  const swipe = useGroupedSwipe();
  return useAnimatedStyle(() => {
    // A string item is the position itself and has no id to match against a swipe.
    if (!swipe || typeof item === "string") {
      return cornerStyle(groupedCornerRadii(typeof item === "string" ? item : item.position));
    }
    // The values must be read inside this callback for the style to update when one of them
    // changes.
    return cornerStyle(
      swipedCorners(item, {
        activeId: swipe.activeId.get(),
        aboveId: swipe.aboveId.get(),
        belowId: swipe.belowId.get(),
        tx: swipe.tx.get(),
        threshold: swipe.threshold.get(),
        detach: swipe.detach.get(),
        deleting: swipe.deleting.get(),
      }),
    );
  });
}

/** Offset of the rows next to the swiped one. */
function useGroupedNudgeStyle(item: GroupedRow) {
  const swipe = useGroupedSwipe();
  const id = typeof item === "string" ? null : item.id;
  return useAnimatedStyle(() => {
    // The swiped row is excluded, and without an active row nothing counts as a neighbor, even if
    // `aboveId` or `belowId` still holds an id.
    const isNeighbor =
      swipe !== null &&
      id !== null &&
      swipe.activeId.get() !== null &&
      swipe.activeId.get() !== id &&
      (swipe.aboveId.get() === id || swipe.belowId.get() === id);
    const offset = isNeighbor
      ? neighborOffset(swipe.tx.get(), swipe.follow.get(), swipe.released.get(), swipe.hold.get())
      : 0;
    // Other rows get an explicit offset of 0, which also brings a former neighbor back into place.
    return { transform: [{ translateX: offset }] };
  });
}

interface ItemProps {
  item: GroupedRow;
  style?: StyleProp<ViewStyle>;
  /** Drawn over the row and not clipped by its corners. */
  overlay?: ReactNode;
  children?: ReactNode;
}

/** One tile of a group. */
export function GroupedListItem({ item, style, overlay, children }: ItemProps) {
  const corners = useGroupedCornerStyle(item);
  const nudge = useGroupedNudgeStyle(item);
  // The outer view shifts the row and its overlay together, while only the inner one clips.
  // `corners` follows `style`, so the animated radii win over radii set there.
  return (
    <Animated.View style={nudge}>
      <Animated.View style={[style, styles.clipped, corners]}>{children}</Animated.View>
      {overlay}
    </Animated.View>
  );
}

/**
 * Without clipping, a child's background would cover the rounded corners.
 */
const styles = StyleSheet.create({ clipped: { overflow: "hidden" } });
