import {
  cancelAnimation,
  Easing,
  makeMutable,
  type SharedValue,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { EXPAND_OVERSHOOT, RISE, SETTLE } from "@/ui/choice/expandTimings";
import { type GroupedRowItem, neighborOffset } from "./groupedRows";

/** Overshoot of the neighbours' spring-back. */
const RELEASE_OVERSHOOT = EXPAND_OVERSHOOT - 1;

/** Swipe state shared by the rows of a list; read and written on the UI thread. */
export interface GroupedSwipeState {
  activeId: SharedValue<string | null>;
  aboveId: SharedValue<string | null>;
  belowId: SharedValue<string | null>;
  /** Sideways offset, written by the swiped row. */
  tx: SharedValue<number>;
  threshold: SharedValue<number>;
  /** 1 while the neighbours follow the finger, 0 after the swipe has armed. */
  follow: SharedValue<number>;
  /** Offset of the neighbouring rows at the moment when the swipe armed. */
  released: SharedValue<number>;
  /** Factor of `released`; animated to 0 with an overshoot. */
  hold: SharedValue<number>;
  /** From 0 to 1 while the row detaches from its group. */
  detach: SharedValue<number>;
  deleting: SharedValue<boolean>;
}

export function createGroupedSwipe(): GroupedSwipeState {
  return {
    activeId: makeMutable<string | null>(null),
    aboveId: makeMutable<string | null>(null),
    belowId: makeMutable<string | null>(null),
    tx: makeMutable(0),
    threshold: makeMutable(0),
    follow: makeMutable(1),
    released: makeMutable(0),
    hold: makeMutable(0),
    detach: makeMutable(0),
    deleting: makeMutable(false),
  };
}

/** Starts a swipe that arms at the given distance. */
export function groupedSwipeBegin(
  state: GroupedSwipeState,
  item: Omit<GroupedRowItem, "position">,
  armDistance: number,
): void {
  "worklet";
  cancelAnimation(state.follow);
  cancelAnimation(state.hold);
  cancelAnimation(state.detach);
  state.activeId.set(item.id);
  state.aboveId.set(item.aboveId);
  state.belowId.set(item.belowId);
  state.threshold.set(armDistance);
  state.tx.set(0);
  state.follow.set(1);
  state.released.set(0);
  state.hold.set(0);
  state.detach.set(0);
  state.deleting.set(false);
}

/** Called whenever the swipe crosses its arm distance: outward with true, back with false. */
export function groupedSwipeArm(state: GroupedSwipeState, armed: boolean): void {
  "worklet";
  const { tx, follow, released, hold, detach } = state;
  if (armed) {
    released.set(neighborOffset(tx.get(), follow.get(), released.get(), hold.get()));
    cancelAnimation(follow);
    follow.set(0);
    hold.set(1);
    hold.set(withSequence(withTiming(-RELEASE_OVERSHOOT, RISE), withTiming(0, SETTLE)));
  } else {
    hold.set(withTiming(0, RISE));
    follow.set(withTiming(1, RISE));
  }
  detach.set(withTiming(armed ? 1 : 0, RISE));
}

/** The row slides back without being deleted. */
export function groupedSwipeSettle(state: GroupedSwipeState, durationMs: number): void {
  "worklet";
  state.detach.set(withTiming(0, { duration: durationMs, easing: Easing.inOut(Easing.quad) }));
}

/** The row is being deleted: the corners next to it take their new radii while it collapses. */
export function groupedSwipeDeleting(state: GroupedSwipeState, durationMs: number): void {
  "worklet";
  state.deleting.set(true);
  groupedSwipeSettle(state, durationMs);
}

/** Ends the swipe when its row unmounts. */
export function groupedSwipeRelease(state: GroupedSwipeState, id: string): void {
  if (state.activeId.get() !== id) return;
  state.activeId.set(null);
  state.deleting.set(false);
}
