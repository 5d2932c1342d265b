import type { WearableBridge } from "./types";

export type * from "./types";

/** Browsers can't connect to wearables. */
export const wearableBridge: WearableBridge | null = null;
