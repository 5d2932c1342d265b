/*
 * Finds out whether a precise position can be read, by consulting in turn the location services,
 * the current permission, the user's answer in the dialog and, if wanted, a live fix. A later step
 * runs only if those before it left the question open. After each wait the probe checks for
 * cancellation, so a caller that has stopped gets no verdict that is out of date. The exported
 * wrapper turns an error thrown on the way into a result with empty diagnostics.
 */
import {
  areServicesEnabled,
  getCurrentPosition,
  LocationAccuracy,
  readPermission,
  requestPermission,
} from "@/platform/location";
import type { LocationProbeDiag } from "@/store/types";

const LIVE_FIX_TIMEOUT_MS = 6000;

interface ProbeOptions {
  /** The probe may show the phone's permission dialog. */
  allowRequest: boolean;
  /**
   * If the permission seems to be missing, also try to get a position: some phones report it
   * wrongly.
   */
  groundTruth?: boolean;
  isCancelled?: () => boolean;
  log?: (stage: string, data?: Record<string, unknown>) => void;
}

export type LocationProbeResult =
  | { kind: "cancelled" }
  | { kind: "servicesDisabled"; diag: LocationProbeDiag }
  | { kind: "coarse" | "granted"; requested: boolean; diag: LocationProbeDiag }
  | { kind: "denied"; requested: boolean; canAskAgain: boolean; diag: LocationProbeDiag }
  | { kind: "error"; error: unknown; diag: LocationProbeDiag };

const NOTHING_KNOWN: LocationProbeDiag = {
  servicesEnabled: null,
  rawStatus: null,
  canAskAgain: null,
  requested: false,
  requestedStatus: null,
  groundTruthFix: false,
  coarseLocation: null,
};

/** No answer counts as a fix: only an error proves that the permission is missing. */
async function testLiveFix(): Promise<"fix" | "denied"> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise((resolve) => {
    timer = setTimeout(resolve, LIVE_FIX_TIMEOUT_MS);
  });
  try {
    // `race` also handles a rejection that comes after the timeout, so a late error doesn't
    // surface as an unhandled rejection.
    await Promise.race([getCurrentPosition(LocationAccuracy.balanced), timeout]);
    return "fix";
  } catch {
    return "denied";
  } finally {
    // Without this, the timer would stay pending for up to 6 s after an early answer.
    clearTimeout(timer);
  }
}

async function probe({
  allowRequest,
  groundTruth = false,
  isCancelled = () => false,
  log = () => {},
}: ProbeOptions): Promise<LocationProbeResult> {
  log("services", { allowRequest });
  const servicesEnabled = await areServicesEnabled();
  if (isCancelled()) return { kind: "cancelled" };
  log("services-result", { servicesEnabled });
  if (!servicesEnabled) {
    return { kind: "servicesDisabled", diag: { ...NOTHING_KNOWN, servicesEnabled } };
  }

  log("foreground-probe");
  const read = await readPermission();
  if (isCancelled()) return { kind: "cancelled" };
  log("foreground-probe-result", { status: read.status, canAskAgain: read.canAskAgain });

  let permission = read;
  const requested = allowRequest && read.status !== "granted";
  if (requested) {
    log("foreground-request");
    const answer = await requestPermission();
    if (isCancelled()) return { kind: "cancelled" };
    log("foreground-request-result", { status: answer.status });
    // An answer whose `coarse` is null takes over the value read earlier, while a false in the
    // answer wins over an earlier true.
    permission = { ...answer, coarse: answer.coarse ?? read.coarse };
  }

  const { status, canAskAgain, coarse } = permission;
  // `rawStatus` is the status before the dialog, while `canAskAgain` and `coarseLocation` come
  // from the answer if there was one.
  const diag: LocationProbeDiag = {
    servicesEnabled,
    rawStatus: read.status,
    canAskAgain,
    requested,
    requestedStatus: requested ? status : null,
    groundTruthFix: false,
    coarseLocation: coarse,
  };
  // A null `coarse` counts as precise here; `diag` still shows that it was unknown.
  if (status === "granted") return { kind: coarse ? "coarse" : "granted", requested, diag };

  if (groundTruth) {
    log("ground-truth");
    const live = await testLiveFix();
    if (isCancelled()) return { kind: "cancelled" };
    log("ground-truth-result", { live });
    if (live === "fix") {
      // The fix overrules the reported status, which `diag` keeps as it was.
      return { kind: "granted", requested, diag: { ...diag, groundTruthFix: true } };
    }
  }
  return { kind: "denied", requested, canAskAgain, diag };
}

/** Whether the app may read the precise location now and, if not, why not. Never fails. */
export async function probeLocationPermission(options: ProbeOptions): Promise<LocationProbeResult> {
  try {
    return await probe(options);
  } catch (error) {
    options.log?.("error", { err: error instanceof Error ? error.message : String(error) });
    return { kind: "error", error, diag: NOTHING_KNOWN };
  }
}
