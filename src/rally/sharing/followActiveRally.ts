import { reconcileLocationService, setConsumerRequest } from "@/location/background/service";
import { rwarn } from "@/location/log";
import { untilLoaded } from "@/platform/untilLoaded";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { RALLY_CONSUMER } from "./consumer";
import { clearRallySharingWatermark } from "./outage";
import { resetRallyStationary } from "./stationary";

/** Reports the active rally's id now and at every change. */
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

/** Withdraws the location request and clears the sharing state whenever there is no active rally. */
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

/** Runs the publisher during a rally; it loads only then, since it needs the cloud's client. */
export function startRallyPublisher(): () => void {
  let stopPublisher = () => {};
  /** Increases with each change, so that an outdated load starts nothing. */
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
