import type { ReactNode } from "react";
import { View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import type { GroupedRowItem } from "@/ui/list/groupedRows";
import { SwipeLayer, type SwipeLayerMetrics } from "./SwipeLayer";
import { type SwipeActions, useRowSwipe } from "./useRowSwipe";

interface Props extends SwipeActions, SwipeLayerMetrics {
  grouped: GroupedRowItem;
  isFavorite: boolean;
  /** Height of the row and the gap below it. */
  rowHeight: number;
  children: ReactNode;
}

/** A row that can be swiped: to the start for the trash, to the end for the favourites. */
export function SwipeActionsRow({
  onDelete,
  onFavorite,
  grouped,
  isFavorite,
  rowHeight,
  children,
  ...metrics
}: Props) {
  const actions = { onDelete, onFavorite };
  const { gesture, phase, tx, collapseH } = useRowSwipe(grouped, rowHeight, actions);
  // After the row has slid out, its height collapses.
  const movement = useAnimatedStyle(() => ({
    height: collapseH.get() < 0 ? rowHeight : collapseH.get(),
    transform: [{ translateX: tx.get() }],
  }));
  return (
    <GestureDetector gesture={gesture}>
      {/* Takes the touch from the row, which would otherwise stay pressed during a swipe. */}
      <View onMoveShouldSetResponderCapture={() => phase !== "hidden"}>
        {phase !== "hidden" && (
          <SwipeLayer {...metrics} grouped={grouped} phase={phase} isFavorite={isFavorite} />
        )}
        <Animated.View style={movement}>{children}</Animated.View>
      </View>
    </GestureDetector>
  );
}
