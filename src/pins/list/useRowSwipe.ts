/*
 * Turns a horizontal pan on a list row into its delete or favorite action. The gesture callbacks
 * keep the offset, side and arming in shared values and pass phase changes on to React state. Each
 * update goes through moveSwipe, and the release asks commitsSwipe whether to spring back or to
 * run the closing animation, whose end calls the action. If the row belongs to a swipe group, the
 * offset and arming are mirrored there. A commit in progress and a held row both make the
 * callbacks ignore the pan.
 */
import { useEffect, useState } from "react";
import { usePanGesture } from "react-native-gesture-handler";
import {
  Easing,
  makeMutable,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { IS_RTL } from "@/i18n/direction";
import { useLatest } from "@/lib/useLatest";
import { swallowClick } from "@/platform/drag";
import { hapticSwipeThreshold } from "@/theme/haptics";
import { useGroupedSwipe } from "@/ui/list/GroupedList";
import type { GroupedRowItem } from "@/ui/list/groupedRows";
import {
  groupedSwipeArm,
  groupedSwipeBegin,
  groupedSwipeDeleting,
  groupedSwipeRelease,
  groupedSwipeSettle,
} from "@/ui/list/groupedSwipe";
import { useList } from "./ListContext";
import {
  COMMIT_FRACTION,
  commitsSwipe,
  moveSwipe,
  phaseOf,
  type SwipePhase,
  type SwipeState,
} from "./swipe";

/**
 * Sign of the translationX that deletes: a drag to the left in left-to-right layouts, to the right
 * in right-to-left ones. The opposite sign means favorite.
 */
const DELETE_SIGN = IS_RTL ? 1 : -1;
const ACTIVATE_PX = 16;
const FAIL_PX = 12;
const EXIT_MS = 180;
const COLLAPSE_MS = 220;
const FAVORITE_RETURN_MS = 160;
const SPRING = { damping: 20, stiffness: 240, mass: 0.6 };
const AT_REST: SwipeState = { side: null, armed: false };

/** The row whose long press has opened a sheet; its swipe is ignored until the finger lifts. */
const heldRow = makeMutable<string | null>(null);
/**
 * One value serves all rows, so holding another row replaces the earlier id.
 */
export const holdRow = (id: string) => heldRow.set(id);

export interface SwipeActions {
  /** Absent if the pin can't be deleted. */
  onDelete?: () => void;
  onFavorite?: () => void;
}

/** Swipe gesture of one row. Its action runs when the animation has ended. */
export function useRowSwipe(
  grouped: GroupedRowItem,
  rowHeight: number,
  { onDelete, onFavorite }: SwipeActions,
) {
  const { listWidth } = useList();
  const group = useGroupedSwipe();
  const [phase, setPhase] = useState<SwipePhase>("hidden");
  const tx = useSharedValue(0);
  const swipe = useSharedValue(AT_REST);
  const committing = useSharedValue(false);
  /** Height while the row collapses; negative before that. */
  const collapseH = useSharedValue(-1);

  // The actions run after an animation, so they are looked up at that moment; the row may have
  // been rendered with other callbacks since the swipe began.
  const latest = useLatest({ onDelete, onFavorite });
  const remove = () => latest.current.onDelete?.();
  const favor = () => {
    setPhase("hidden");
    latest.current.onFavorite?.();
  };
  const { id } = grouped;
  // Does its work in the cleanup: the group lets go of this row when it unmounts or gets another
  // id.
  useEffect(() => {
    if (group) return () => groupedSwipeRelease(group, id);
  }, [group, id]);

  const canDelete = onDelete !== undefined;
  const canFavorite = onFavorite !== undefined;
  const offer = { deleteSign: DELETE_SIGN, canDelete, canFavorite } as const;

  // With both actions, 16 px to either side start the pan. With one, just the drag towards that
  // action does: in a left-to-right layout, -16 for delete alone and 16 for favorite alone. Moving
  // 12 px vertically first makes the pan fail, which leaves the touch to the list.
  const gesture = usePanGesture({
    // In browsers, one finger still scrolls the list and two zoom the page.
    // @ts-expect-error -- missing in the type; the detector's prop is lost when the gesture changes
    touchAction: "pan-y pinch-zoom",
    enabled: canDelete || canFavorite,
    activeOffsetX:
      canDelete && canFavorite
        ? [-ACTIVATE_PX, ACTIVATE_PX]
        : ACTIVATE_PX * (canDelete ? DELETE_SIGN : -DELETE_SIGN),
    failOffsetY: [-FAIL_PX, FAIL_PX],
    // A new touch clears the mark of the previous one. A long press during this touch can set it
    // again before the pan activates.
    onBegin: () => heldRow.set(null),
    onActivate: () => {
      if (committing.get() || heldRow.get() === id) return;
      swipe.set(AT_REST);
      if (group) groupedSwipeBegin(group, grouped, listWidth.get() * COMMIT_FRACTION);
    },
    onUpdate: ({ translationX }) => {
      if (committing.get() || heldRow.get() === id) return;
      const before = swipe.get();
      const move = moveSwipe(before, translationX, listWidth.get(), offer);
      tx.set(move.offsetPx);
      if (group?.activeId.get() === id) group.tx.set(move.offsetPx);
      // Past this line only a change of side or arming counts, so ordinary movement causes no
      // React render or haptic.
      if (move.side === before.side && move.armed === before.armed) return;
      swipe.set({ side: move.side, armed: move.armed });
      if (group && move.armed !== before.armed) groupedSwipeArm(group, move.armed);
      scheduleOnRN(setPhase, phaseOf(move));
      if (move.crossed) scheduleOnRN(hapticSwipeThreshold);
    },
    onDeactivate: ({ velocityX, canceled }) => {
      scheduleOnRN(swallowClick);
      if (committing.get() || heldRow.get() === id) return;
      const { side, armed } = swipe.get();
      const width = listWidth.get();
      const isActive = group?.activeId.get() === id;

      // In a row 400 px wide, a release at 80 px or more commits at any speed, one at 40 px needs
      // more than 1000 px/s outwards, and a shorter one springs back. A canceled gesture springs
      // back even when armed.
      if (canceled || !commitsSwipe({ side, armed }, tx.get(), width, velocityX, DELETE_SIGN)) {
        if (group && armed) groupedSwipeArm(group, false);
        swipe.set({ side, armed: false });
        // The side stays visible while the row springs back; "hidden" follows when the spring
        // finishes. If another animation or a new drag interrupts it, the phase is left to that
        // one.
        if (side) scheduleOnRN(setPhase, side);
        if (group && isActive) group.tx.set(withSpring(0, SPRING));
        tx.set(
          withSpring(0, SPRING, (finished) => {
            if (finished) scheduleOnRN(setPhase, "hidden");
          }),
        );
        return;
      }

      // Set before any animation starts, so that a further pan can't move the row or commit a
      // second time.
      committing.set(true);
      // A fling can commit short of the commit distance. The armed phase, the haptic and the
      // group's arming, which onUpdate would have triggered at the crossing, are made up for here.
      if (!armed) {
        scheduleOnRN(setPhase, phaseOf({ side, armed: true }));
        scheduleOnRN(hapticSwipeThreshold);
        if (group) groupedSwipeArm(group, true);
      }
      const easing = Easing.inOut(Easing.quad);
      if (side === "delete") {
        tx.set(
          withTiming(DELETE_SIGN * width, { duration: EXIT_MS, easing }, (gone) => {
            if (!gone) return;
            // Set to the full height first; otherwise the timing below would start from -1, the
            // value that means "not collapsing".
            collapseH.set(rowHeight);
            if (group) groupedSwipeDeleting(group, COLLAPSE_MS);
            collapseH.set(
              withTiming(0, { duration: COLLAPSE_MS, easing }, (closed) => {
                if (closed) scheduleOnRN(remove);
              }),
            );
          }),
        );
        return;
      }
      const back = { duration: FAVORITE_RETURN_MS, easing };
      if (group) groupedSwipeSettle(group, FAVORITE_RETURN_MS);
      if (group && isActive) group.tx.set(withTiming(0, back));
      tx.set(
        withTiming(0, back, () => {
          // Runs whether or not the animation finished, so an interruption can't leave the row
          // locked or drop the favorite action.
          committing.set(false);
          swipe.set(AT_REST);
          scheduleOnRN(favor);
        }),
      );
    },
  });
  return { gesture, phase, tx, collapseH };
}
