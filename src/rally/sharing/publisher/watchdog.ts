import { msSince } from "@/lib/msSince";
import {
  forceRestartLocationService,
  getLastLocationDeliveryAt,
  getLocationServiceStartedAt,
} from "@/location/background/service";
import { rlog, rwarn } from "@/location/log";
import { isOutdated, positionAgeMs } from "@/location/positionAge";
import { getAppState } from "@/platform/appState";
import { getLastRallyTaskDeliveryAt } from "@/rally/sharing/outage";
import {
  awaitsBetterFix,
  getLastRallyPublishAt,
  publishRallyPosition,
} from "@/rally/sharing/publish";
import { resetRallyStationary } from "@/rally/sharing/stationary";
import { resolveRallyProfile } from "@/rules/rally";
import type { RallyUpdateMode } from "@/rules/types";
import { useAppStore } from "@/store/appStore";

const TICK_MS = 10_000;
const MAX_RESTARTS = 2;
const SILENCE_INTERVALS = 2;
const MAX_SILENCE_MS = 900_000;
/** Older fixes of the foreground watcher are not published. */
const MAX_FALLBACK_AGE_MS = 180_000;

/** Time without a delivery after which the location service counts as stuck. */
function maxSilenceMs(mode: RallyUpdateMode): number {
  const { devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile(mode, devRallyNormalIntervalMs);
  return Math.min(SILENCE_INTERVALS * intervalMs, MAX_SILENCE_MS);
}

/**
 * Restarts a location service that delivers nothing while the app is in the foreground. Meanwhile, and after a coarse
 * or old fix, it publishes the fixes of the foreground watcher.
 */
export function startWatchdog(): () => void {
  let restartedAt = 0;
  let restarts = 0;
  let deliveredAt = getLastRallyTaskDeliveryAt();

  function restartIfStuck(fixAgeMs: number): void {
    // A boost doesn't change the service's interval.
    const limitMs = maxSilenceMs("normal");
    const activeAt = Math.max(getLastLocationDeliveryAt(), getLocationServiceStartedAt());
    const silenceMs = msSince(activeAt);
    if (fixAgeMs >= limitMs || activeAt === 0 || silenceMs <= limitMs) return;
    if (msSince(restartedAt) <= limitMs || restarts >= MAX_RESTARTS) return;
    restartedAt = Date.now();
    restarts += 1;
    if (restarts === MAX_RESTARTS) {
      rwarn(
        "[rally] last restart attempt — if this doesn't take, the location request is not what's broken and the fallback publish is carrying the group. Look for a `backlog` line in the delivery log.",
      );
    }
    resetRallyStationary();
    const seconds = Math.round(silenceMs / 1000);
    forceRestartLocationService(
      `rally task silent for ${seconds}s while the foreground watcher has a fresh fix`,
    ).catch((error: unknown) => rwarn("[rally] restart failed:", error));
  }

  function tick(): void {
    if (getAppState() !== "active") return;
    const {
      sharedUserLocation: fix,
      rallyUpdateMode,
      devRallyNormalIntervalMs,
      devGpsReplayFile,
    } = useAppStore.getState();
    // The position comes from a replayed recording.
    if (!fix || devGpsReplayFile !== null) return;
    // After a coarse or old fix, the location service may deliver the next one only minutes later.
    if (awaitsBetterFix() && !isOutdated(positionAgeMs(fix))) {
      void publishRallyPosition(fix, fix.timestamp, "fallback");
    }
    const { intervalMs } = resolveRallyProfile(rallyUpdateMode, devRallyNormalIntervalMs);
    if (getLastRallyTaskDeliveryAt() > deliveredAt) {
      deliveredAt = getLastRallyTaskDeliveryAt();
      restarts = 0;
    }
    if (msSince(deliveredAt) < maxSilenceMs(rallyUpdateMode)) return;
    const ageMs = Date.now() - fix.timestamp;
    restartIfStuck(ageMs);
    if (msSince(getLastRallyPublishAt()) < intervalMs) return;
    if (ageMs > Math.min(SILENCE_INTERVALS * intervalMs, MAX_FALLBACK_AGE_MS)) {
      const seconds = Math.round(ageMs / 1000);
      return rwarn(`[rally] fallback skipped — freshest fix is ${seconds}s old`);
    }
    rlog("[rally] foreground fallback publish (bg task went quiet)");
    void publishRallyPosition(fix, fix.timestamp, "fallback");
  }

  const timer = setInterval(tick, TICK_MS);
  return () => clearInterval(timer);
}
