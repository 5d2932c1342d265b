import { reconcileLocationService, setConsumerRequest } from "@/location/background/service";
import { startAfter } from "@/lib/startAfter";
import { rwarn } from "@/location/log";
import { untilLoaded } from "@/platform/untilLoaded";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { RALLY_CONSUMER } from "./consumer";
import { clearRallySharingWatermark } from "./outage";
import { resetRallyStationary } from "./stationary";

/** Reports the active rally's id now and at every change. */
function followRally(tell: (rallyId: string | undefined) => void): () => void {
  return onceHydrated(() =>
    useAppStore.subscribe((state) => state.activeRally?.id, tell, { fireImmediately: true }),
  );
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
  const load = () => untilLoaded("sharing with a rally", () => import("./publisher/publisher"));
  const stopFollowing = followRally((rallyId) => {
    stopPublisher();
    stopPublisher =
      rallyId === undefined
        ? () => {}
        : startAfter(load(), ({ startPublisher }) => startPublisher(rallyId));
  });
  return () => {
    stopFollowing();
    stopPublisher();
  };
}
