import { startAfter } from "@/lib/startAfter";
import { reconcileLocationService, setConsumerRequest } from "@/location/background/service";
import { rwarn } from "@/location/log";
import { untilLoaded } from "@/platform/untilLoaded";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { RALLY_CONSUMER } from "./consumer";
import { clearRallySharingWatermark } from "./outage";
import { resetRallyStationary } from "./stationary";

/** Calls `listener` with the active rally's id now and at every change. */
function onRallyChange(listener: (rallyId: string | undefined) => void): () => void {
  return onceHydrated(() =>
    useAppStore.subscribe((state) => state.activeRally?.id, listener, { fireImmediately: true }),
  );
}

/** Ends a boost. */
function resetMyFocus(): void {
  const { rallyUpdateMode, setRallyUpdateMode, setRallyBoost } = useAppStore.getState();
  if (rallyUpdateMode !== "normal") setRallyUpdateMode("normal");
  setRallyBoost(0, []);
}

/** Withdraws the location request and clears the sharing state whenever there is no active rally. */
export const endSharingWithRally = () =>
  onRallyChange((rallyId) => {
    if (rallyId !== undefined) return;
    setConsumerRequest(RALLY_CONSUMER, null);
    reconcileLocationService().catch((error: unknown) =>
      rwarn("[rally] location request not withdrawn:", error),
    );
    resetRallyStationary();
    clearRallySharingWatermark();
    resetMyFocus();
  });

/** Runs the publisher during a rally. Its code and the cloud client load only then. */
export function startRallyPublisher(): () => void {
  let stopPublisher = () => {};
  const load = () => untilLoaded("sharing with a rally", () => import("./publisher/publisher"));
  const stopFollowing = onRallyChange((rallyId) => {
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
