import { isPrecise } from "@/geo/accuracy";
import type { LatLng } from "@/geo/types";
import { resolveUnitSystem } from "@/geo/units";
import { getLastKnownPosition, type LocationFix, watchPosition } from "@/platform/location";
import { perfLog } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import {
  type CadenceTier,
  distanceToTargetM,
  isFixKept,
  isLockFailed,
  nextTier,
  watchOptions,
} from "./cadence";
import { rwarn } from "./log";
import { isOutdated, MAX_POSITION_AGE_MS, positionAgeMs } from "./positionAge";
import { fromLastKnownFix, fromLiveFix, sharePosition } from "./sharedLocation";

const LOCK_FAIL_DELAY_MS = 30_000;
/** A phone finds satellites in about this time. Until then, the fix after an imprecise one comes sooner. */
const SATELLITE_SEARCH_MS = 15_000;
/** Satellite time may be ahead of the phone's clock by this much. */
const MAX_AHEAD_MS = 60_000;

/** State kept while the watch is stopped. Times are those of `performance.now()`. */
export interface WatchMemory {
  tier: CadenceTier;
  lastKeptMs: number;
  /** Metres; 0 if unknown. */
  lastKeptAccuracyM: number;
}

export interface LiveWatch {
  /** Applies changed options; does nothing before the watch has started. */
  restart: () => void;
  stop: () => void;
}

let startCount = 0;
let activeWatcherCount = 0;
let lastFixMs: number | null = null;

export function tierAt(position: LatLng, tier: CadenceTier): CadenceTier {
  const state = useAppStore.getState();
  const isNavigating = state.activeNavigationPinId !== null;
  const units = resolveUnitSystem(state.unitSystem);
  return nextTier(tier, distanceToTargetM(position, state), isNavigating, units);
}

const isRecent = (position: SharedUserLocation) => positionAgeMs(position) <= MAX_POSITION_AGE_MS;

/** Moves a position older than ten minutes to `oldUserLocation`. */
export function forgetOldPosition(lastKnown: SharedUserLocation | null = null): void {
  const { sharedUserLocation, setSharedUserLocation, setOldUserLocation } = useAppStore.getState();
  const position = sharedUserLocation ?? lastKnown;
  if (!position || isRecent(position)) return;
  setOldUserLocation(position);
  setSharedUserLocation(null);
}

/** Whether a visible screen gets each position. */
function isFollowed(): boolean {
  const state = useAppStore.getState();
  return (
    state.speedReadoutActive || state.liveTrailActive || state.mapViewActive || state.mapTabActive
  );
}

/** Starts a platform watch; the returned function stops it and logs the reason. */
function openWatch(tier: CadenceTier, isEscalated: boolean, onFix: (fix: LocationFix) => void) {
  const { powerMode } = useAppStore.getState();
  let isActive = false;

  const stop = watchPosition(
    watchOptions({ tier, powerMode, isEscalated, isFollowed: isFollowed() }),
    {
      onFix,
      onStarted: () => {
        isActive = true;
        activeWatcherCount += 1;
        perfLog("GPS", "watcher-active", { activeWatcherCount });
        if (activeWatcherCount > 1) perfLog("GPS", "LEAK watcher-count", { activeWatcherCount });
      },
      onFailed: (error) => perfLog("GPS", "watcher-start-failed", { err: error.message }),
    },
  );

  return (reason: "restart" | "effect-cleanup") => {
    stop();
    if (isActive) activeWatcherCount -= 1;
    if (isActive) perfLog("GPS", "watcher-stop", { reason, activeWatcherCount });
    else if (reason === "effect-cleanup") {
      perfLog("GPS", "watcher-stop", { reason: "effect-cleanup-nosub", activeWatcherCount });
    }
  };
}

/**
 * Writes the phone's position into the store until it is stopped. Calls `onNoFix` after each 30 s without a
 * fix.
 */
export function startLiveWatch(memory: WatchMemory, onNoFix: () => void): LiveWatch {
  const startedMs = performance.now();
  let isOver = false;
  let isEscalated = false;
  let escalations = 0;
  let lockTimer: ReturnType<typeof setTimeout> | undefined;
  let close: ReturnType<typeof openWatch> | null = null;

  function open(escalated: boolean) {
    if (isOver) return;
    startCount += 1;
    perfLog("GPS", "watcher-start", {
      tier: memory.tier,
      escalate: escalated,
      token: startCount,
    });
    close?.("restart");
    isEscalated = escalated;
    close = openWatch(memory.tier, escalated, take);
  }

  function take(fix: LocationFix) {
    const nowMs = performance.now();
    const { latitude, longitude, accuracy } = fix.coords;
    perfLog("GPS", "sample", {
      tier: memory.tier,
      lat: Number(latitude.toFixed(5)),
      lng: Number(longitude.toFixed(5)),
      acc: accuracy,
      msSinceLast: lastFixMs === null ? -1 : Math.round(nowMs - lastFixMs),
    });
    lastFixMs = nowMs;
    const last = { accuracyM: memory.lastKeptAccuracyM, agoMs: nowMs - memory.lastKeptMs };
    if (!isFixKept(memory.tier, accuracy, last)) return;

    memory.lastKeptMs = nowMs;
    memory.lastKeptAccuracyM = accuracy ?? 0;
    sharePosition(fromLiveFix(fix));
    escalations = 0;
    awaitLock();
    if (isEscalated) {
      perfLog("GPS", "de-escalate", { tier: memory.tier });
      open(false);
      return;
    }
    const store = useAppStore.getState();
    if (store.devShowGpsPulse) store.bumpGpsActivityTick();
    // A screen that gets each position needs no shorter interval, and a restart would interrupt the search.
    const isSearching =
      nowMs - startedMs < SATELLITE_SEARCH_MS && !isPrecise(accuracy) && !isFollowed();
    // While a browser searches for satellites, it reports its last known position. A restart of the watch would
    // begin the search again.
    const isOld = isOutdated(Date.now() - fix.timestamp);
    const usual = tierAt(fix.coords, memory.tier);
    const tier = usual === "far" && isSearching && !isOld ? "mid" : usual;
    if (tier === memory.tier) return;
    memory.tier = tier;
    open(false);
  }

  function awaitLock() {
    clearTimeout(lockTimer);
    if (!isOver) lockTimer = setTimeout(onSilence, LOCK_FAIL_DELAY_MS);
  }

  function onSilence() {
    awaitLock();
    onNoFix();
    const store = useAppStore.getState();
    if (!isLockFailed(store.sharedUserLocation !== null, escalations)) return;
    escalations += 1;
    perfLog("GPS", "retry-fire", {
      tier: memory.tier,
      escalating: true,
      attempt: escalations,
      delayMs: LOCK_FAIL_DELAY_MS,
    });
    rwarn(
      "[location] no live fix after",
      LOCK_FAIL_DELAY_MS,
      "ms — restarting subscription at BestForNavigation (attempt",
      escalations,
      ")",
    );
    store.setLocationLockFailed(true);
    open(true);
  }

  async function begin() {
    const lastKnown = await getLastKnownPosition().catch((error: unknown) => {
      rwarn("[location] could not read the last known position:", error);
      return null;
    });
    if (isOver) return;
    // If the phone's clock is behind, the age of the position is unknown: it may be hours old.
    const hasAge = lastKnown !== null && lastKnown.timestamp - Date.now() <= MAX_AHEAD_MS;
    const known = hasAge ? fromLastKnownFix(lastKnown) : null;
    if (known && isRecent(known)) {
      // `lastKeptMs` isn't updated: this position may be minutes old, and the next fix counts whatever its accuracy.
      sharePosition(known);
      memory.tier = tierAt(known, memory.tier);
    } else forgetOldPosition(known);
    awaitLock();
    open(false);
  }
  void begin();

  return {
    restart: () => {
      if (close) open(false);
    },
    stop: () => {
      isOver = true;
      clearTimeout(lockTimer);
      close?.("effect-cleanup");
    },
  };
}
