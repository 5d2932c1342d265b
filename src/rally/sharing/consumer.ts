import type { LocationConsumer } from "@/location/background/service";
import { rlog } from "@/location/log";
import { useAppStore } from "@/store/appStore";

export const RALLY_CONSUMER = "rally";

/** Hands the location service's fixes to the rally. The code for it loads only during a rally. */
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
