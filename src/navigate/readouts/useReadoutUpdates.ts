/*
 * Connects a part of the guidance state to a readout's handle, past React's rendering.
 */
import { type RefObject, useLayoutEffect } from "react";
import { shallow } from "zustand/shallow";
import type { Guidance } from "@/navigate/guidance/guidance";
import type { GuidanceState } from "@/navigate/guidance/guidanceState";

/** Calls the readout's `update` with the first value and after each change: only the readout renders. */
export function useReadoutUpdates<Value extends object>(
  { state }: Guidance,
  readout: RefObject<{ update: (value: Value) => void } | null>,
  select: (guidance: GuidanceState) => Value,
): void {
  useLayoutEffect(() => {
    let shown: Value | null = null;
    const show = (guidance: GuidanceState) => {
      const value = select(guidance);
      // Compares field by field, so an equal new object causes no update. The initial null equals
      // no object, so the first value gets through.
      if (shallow(shown, value)) return;
      shown = value;
      readout.current?.update(value);
    };
    // Subscribing reports only later changes, so the current state is shown by hand.
    show(state.getState());
    return state.subscribe(show);
  }, [state, readout, select]);
}
