import type { LocationConsumer } from "@/location/background/service";
import { rlog } from "@/location/log";
import { useAppStore } from "@/store/appStore";

export const RALLY_CONSUMER = "rally";

/** Passes fixes on to the rally; its code loads only during one, since it needs the cloud's client. */
export const rallyConsumer: LocationConsumer = {
  name: RALLY_CONSUMER,
  isIdle: () => useAppStore.getState().activeRally === null,
  async handle(fixes) {
    if (rallyConsumer.isIdle()) {
      return rlog("[rally] bg task fix dropped — no active rally", fixes.length);
    }
    const { handleRallyLocations } = await import("./handleRallyLocations");
    await handleRallyLocations(fixes);
  },
};
