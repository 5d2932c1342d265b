/*
 * Shows a grouped list whose rows can be dragged sideways and spring back. Each row moves itself
 * by its own offset and also writes the distance to the swipe state of the list, through which the
 * other rows can react. A gesture runs in a fixed order: begin names the row, updates move it and
 * report when it crosses the arming distance, and settle ends it. Nothing is removed at the end,
 * even if the row was armed.
 */
import { StyleSheet, View } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { GroupedList, GroupedListItem, useGroupedSwipe } from "@/ui/list/GroupedList";
import { GROUPED_ROW_GAP, groupedPositionAt, type GroupedRowItem } from "@/ui/list/groupedRows";
import { groupedSwipeArm, groupedSwipeBegin, groupedSwipeSettle } from "@/ui/list/groupedSwipe";
import { Text } from "@/ui/text/Text";

/**
 * Each name is the row's text, key and id at once, so it must be unique.
 */
const IDS = ["Car park", "Summit", "Spring", "Hut"];
/**
 * Distance to pass in either direction: 80 doesn't arm the row yet, 81 and -81 do.
 */
const ARM_PX = 80;

export function GroupedListSection() {
  return (
    <GroupedList>
      <View style={styles.list}>
        {IDS.map((id, index) => (
          <Row
            key={id}
            item={{
              id,
              position: groupedPositionAt(index, IDS.length),
              aboveId: IDS[index - 1] ?? null,
              belowId: IDS[index + 1] ?? null,
            }}
          />
        ))}
      </View>
    </GroupedList>
  );
}

/**
 * Must be rendered inside a GroupedList, since the swipe state is taken as present without a
 * check. At the ends of the list, aboveId or belowId is null.
 */
function Row({ item }: { item: GroupedRowItem }) {
  const colors = useM3Colors();
  const swipe = useGroupedSwipe()!;
  const offset = useSharedValue(0);
  // The last reported arming state, kept to detect a change.
  const armed = useSharedValue(false);
  // Activates after 8 of sideways movement, which leaves vertical drags to the scrolling page.
  const pan = usePanGesture({
    activeOffsetX: [-8, 8],
    onActivate: () => {
      // The end of a gesture doesn't reset this, so a row let go while armed would otherwise start
      // the next swipe as armed.
      armed.set(false);
      groupedSwipeBegin(swipe, item, ARM_PX);
    },
    onUpdate: ({ translationX }) => {
      offset.set(translationX);
      // Kept equal to the row's own offset, here and when it springs back.
      swipe.tx.set(translationX);
      const isArmed = Math.abs(translationX) > ARM_PX;
      // Reports crossings only: distances of 70, 85, 90 and 75 give one call with true at 85 and
      // one with false at 75.
      if (isArmed !== armed.get()) groupedSwipeArm(swipe, isArmed);
      armed.set(isArmed);
    },
    // The row, the shared distance and the settling all use 160 ms; change them together, or the
    // neighbors get out of step with the row.
    onDeactivate: () => {
      offset.set(withTiming(0, { duration: 160 }));
      swipe.tx.set(withTiming(0, { duration: 160 }));
      groupedSwipeSettle(swipe, 160);
    },
  });
  const shifted = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return (
    <GestureDetector gesture={pan}>
      <Animated.View style={shifted}>
        <GroupedListItem
          item={item}
          style={[styles.row, { backgroundColor: colors.surfaceContainerHigh }]}
        >
          <Text style={[styles.text, { color: colors.onSurface }]}>{item.id}</Text>
        </GroupedListItem>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: GROUPED_ROW_GAP },
  row: { padding: 16 },
  text: { fontFamily: Fonts.medium, fontSize: 16 },
});
