import { reconcileLocationService, setConsumerRequest } from "@/location/background/service";
import { rwarn } from "@/location/log";
import { untilLoaded } from "@/platform/untilLoaded";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { RALLY_CONSUMER } from "./consumer";
import { clearRallySharingWatermark } from "./outage";
import { resetRallyStationary } from "./stationary";

/** Tells which rally the phone takes part in, now and when that changes. */
function followRally(tell: (rallyId: string | undefined) => void): () => void {
  let stopStore = () => {};
  const cancelStart = onceHydrated(() => {
    tell(useAppStore.getState().activeRally?.id);
    stopStore = useAppStore.subscribe((state, before) => {
      if (state.activeRally?.id !== before.activeRally?.id) tell(state.activeRally?.id);
    });
  });
  return () => {
    cancelStart();
    stopStore();
  };
}

/** Without a rally nothing asks for positions in its name, in whatever way it has ended. */
export const endSharingWithRally = () =>
  followRally((rallyId) => {
    if (rallyId !== undefined) return;
    setConsumerRequest(RALLY_CONSUMER, null);
    reconcileLocationService().catch((error: unknown) =>
      rwarn("[rally] positions still come:", error),
    );
    resetRallyStationary();
    clearRallySharingWatermark();
    const { rallyUpdateMode, setRallyUpdateMode, setRallyBoost } = useAppStore.getState();
    if (rallyUpdateMode !== "normal") setRallyUpdateMode("normal");
    setRallyBoost(0, []);
  });

/** Shares the position during a rally; the code for it, and the cloud's client, load only then. */
export function shareWithActiveRally(): () => void {
  let stopPublisher = () => {};
  /** Counts the changes: a load that ends after another one starts nothing. */
  let turn = 0;

  async function follow(rallyId: string | undefined): Promise<void> {
    turn += 1;
    const own = turn;
    stopPublisher();
    stopPublisher = () => {};
    if (rallyId === undefined) return;
    const { startPublisher } = await untilLoaded(
      "sharing with a rally",
      () => import("./publisher/publisher"),
    );
    if (own === turn) stopPublisher = startPublisher(rallyId);
  }

  const stopFollowing = followRally((rallyId) => void follow(rallyId));
  return () => {
    stopFollowing();
    void follow(undefined);
  };
}
