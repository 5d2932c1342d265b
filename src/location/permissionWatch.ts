import { HAS_SILENT_GRANTS, onPermissionChange } from "@/platform/location";
import { perfLog } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import { type LocationProbeResult, probeLocationPermission } from "./probeLocationPermission";

/** Interval of checks while the phone's location may be off: it can be switched on without leaving the app. */
const RECHECK_MS = 3000;

function apply(result: LocationProbeResult) {
  if (result.kind === "cancelled") return;
  const store = useAppStore.getState();
  store.setLocationProbeDiag(result.diag);
  const isGranted = result.kind === "granted";
  store.setLocationPermissionStatus(isGranted ? "granted" : "denied");
  store.setLocationUnavailableReason(result.kind === "granted" ? null : result.kind);
  if (!isGranted && result.kind !== "denied") store.setLocationLockFailed(true);
}

export interface PermissionWatch {
  /** Probes again; at most one such probe waits for a running one. */
  recheck: () => void;
  stop: () => void;
}

/**
 * Keeps the permission state of the store up to date. It asks the user once: at the start or, while the
 * location is off, as soon as it is on. It asks again when the browser reports a change: in Firefox a
 * grant ends after an hour. Calls `onAllowed` each time the user has granted a request.
 */
export function startPermissionWatch(onAllowed: () => void): PermissionWatch {
  let isOver = false;
  let isProbing = false;
  let isRecheckDue = false;
  let mayAsk = true;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function probe() {
    isProbing = true;
    clearTimeout(timer);
    const allowRequest = mayAsk;
    const result = await probeLocationPermission({
      allowRequest,
      groundTruth: !useAppStore.getState().devGpsKillSwitch,
      isCancelled: () => isOver,
      log: (stage, data) => perfLog("GPS", "permission-check", { stage, ...data }),
    });
    apply(result);
    if (result.kind === "granted" && result.requested) onAllowed();
    isProbing = false;
    // If the permission changed during a probe that couldn't ask the user, the next probe still may.
    if (allowRequest) mayAsk = result.kind === "servicesDisabled";
    const maySilentlyChange =
      result.kind === "servicesDisabled" || (result.kind === "denied" && HAS_SILENT_GRANTS);
    if (maySilentlyChange && !isOver) timer = setTimeout(recheck, RECHECK_MS);
    if (isRecheckDue && !isOver) {
      isRecheckDue = false;
      void probe();
    }
  }

  function recheck() {
    if (isProbing) isRecheckDue = true;
    else void probe();
  }

  void probe();
  const endChangeWatch = onPermissionChange(() => {
    mayAsk = true;
    recheck();
  });
  return {
    recheck,
    stop: () => {
      isOver = true;
      clearTimeout(timer);
      endChangeWatch();
    },
  };
}
