import type { WearableBridge, WearableState } from "./types";

export type * from "./types";

/** For tests: what a paired watch was sent, and the failure of the next publication. */
export const watch = { received: [] as WearableState[], failure: null as Error | null };

export const wearableBridge: WearableBridge | null = {
  async publishState(state) {
    const { failure } = watch;
    watch.failure = null;
    if (failure) throw failure;
    watch.received.push(state);
  },
};
