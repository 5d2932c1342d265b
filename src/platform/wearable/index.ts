import { requireOptionalNativeModule } from "expo";
import type { WearableBridge } from "./types";

export type * from "./types";

interface WearableModule {
  publishState: (json: string) => Promise<void>;
}

const phone = requireOptionalNativeModule<WearableModule>("PellmoraWearable");

/** Null if the build has no wearable support. */
export const wearableBridge: WearableBridge | null = phone && {
  publishState: (state) => phone.publishState(JSON.stringify(state)),
};
