import { onPermissionChange } from "@/platform/location";
import { perfLog } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import { type LocationProbeResult, probeLocationPermission } from "./probeLocationPermission";

/** The location can be switched on in the quick settings, which don't put the app in the background. */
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
  /** Probes again without asking the user; at most one such probe waits for a running one. */
  recheck: () => void;
  stop: () => void;
}

/** Keeps the permission state of the store up to date; asks the user only at the start. */
export function startPermissionWatch(): PermissionWatch {
  let isOver = false;
  let isProbing = false;
  let isRecheckDue = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function probe(allowRequest: boolean) {
    isProbing = true;
    clearTimeout(timer);
    const result = await probeLocationPermission({
      allowRequest,
      groundTruth: !useAppStore.getState().devGpsKillSwitch,
      isCancelled: () => isOver,
      log: (stage, data) => perfLog("GPS", "permission-check", { stage, ...data }),
    });
    apply(result);
    isProbing = false;
    if (result.kind === "servicesDisabled" && !isOver) timer = setTimeout(recheck, RECHECK_MS);
    if (isRecheckDue && !isOver) {
      isRecheckDue = false;
      void probe(false);
    }
  }

  function recheck() {
    if (isProbing) isRecheckDue = true;
    else void probe(false);
  }

  void probe(true);
  const endChangeWatch = onPermissionChange(recheck);
  return {
    recheck,
    stop: () => {
      isOver = true;
      clearTimeout(timer);
      endChangeWatch();
    },
  };
}
