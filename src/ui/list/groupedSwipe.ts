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

/** The one swipe of a list, shared by all its rows; it lives on the display thread. */
export interface GroupedSwipeState {
  activeId: SharedValue<string | null>;
  aboveId: SharedValue<string | null>;
  belowId: SharedValue<string | null>;
  /** Written by the swiped row as the finger moves. */
  tx: SharedValue<number>;
  threshold: SharedValue<number>;
  /** 1 while the neighbours follow the finger, 0 after the row has let go. */
  follow: SharedValue<number>;
  /** Where the neighbours were when the row let go. */
  released: SharedValue<number>;
  hold: SharedValue<number>;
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

/** Starts a swipe on a row, which lets go of its group at the given distance. */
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

/** The row has crossed its distance: outward it lets go, inward it joins its group again. */
export function groupedSwipeArm(state: GroupedSwipeState, armed: boolean): void {
  "worklet";
  const { tx, follow, released, hold, detach } = state;
  if (armed) {
    released.set(neighborOffset(tx.get(), follow.get(), released.get(), hold.get()));
    cancelAnimation(follow);
    follow.set(0);
    hold.set(1);
    hold.set(withSequence(withTiming(1 - EXPAND_OVERSHOOT, RISE), withTiming(0, SETTLE)));
  } else {
    hold.set(withTiming(0, RISE));
    follow.set(withTiming(1, RISE));
  }
  detach.set(withTiming(armed ? 1 : 0, RISE));
}

/** The row slides back into its group. */
export function groupedSwipeSettle(state: GroupedSwipeState, durationMs: number): void {
  "worklet";
  state.detach.set(withTiming(0, { duration: durationMs, easing: Easing.inOut(Easing.quad) }));
}

/** The row is being deleted: its neighbours close up while it collapses. */
export function groupedSwipeDeleting(state: GroupedSwipeState, durationMs: number): void {
  "worklet";
  state.deleting.set(true);
  groupedSwipeSettle(state, durationMs);
}

/** To be called when a row goes away, from the event loop. */
export function groupedSwipeRelease(state: GroupedSwipeState, id: string): void {
  if (state.activeId.get() !== id) return;
  state.activeId.set(null);
  state.deleting.set(false);
}
