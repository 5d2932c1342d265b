import type { WearableBridge } from "./types";

export type * from "./types";

/** Browsers reach no wearables. */
export const wearableBridge: WearableBridge | null = null;
