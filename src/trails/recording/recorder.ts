import { shallow } from "zustand/shallow";
import {
  appendPressureSample,
  PRESSURE_SAMPLE_INTERVAL_MS,
  pressureToRecord,
} from "@/geo/trail/pressureTimeline";
import { followClock } from "@/geo/trail/trailClock";
import {
  TRAIL_GAP_MIN_INTERVALS,
  TRAIL_GAP_MIN_MS,
  TRAIL_LOST_MIN_MS,
} from "@/geo/trail/trailConstants";
import { isSignalGap } from "@/geo/trail/trailRuns";
import type { TrailPoint } from "@/geo/types";
import { i18n } from "@/i18n";
import { serialPasses } from "@/lib/serialPasses";
import { ensureNotificationPermission } from "@/location/background/notificationPermission";
import type { ConsumerRequest } from "@/location/background/request";
import {
  type LocationConsumer,
  hasConsumerRequest,
  reconcileLocationService,
  setConsumerRequest,
} from "@/location/background/service";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { isLocationServiceForeground } from "@/platform/backgroundLocation";
import { LocationAccuracy } from "@/platform/location";
import type { LocationFix } from "@/platform/location/types";
import { getPressureStreamState, subscribeBarometer } from "@/sensors/barometer";
import { flushPersistedState, onceHydrated, useAppStore } from "@/store/appStore";
import { captureFixes, toPoint } from "./captureFixes";
import { makeRoom } from "./makeRoom";
import { addTrailPin, AWAITED_PIN_ID } from "./trailStart";

const CONSUMER = "trail";
/** Interval of the fixes until the first point is settled. */
const TRAIL_PROVISIONAL_INTERVAL_MS = 1000;

/** The first fix may seem this much older than the recording, since GPS time and the phone's clock differ. */
const MAX_BEFORE_START_MS = 10_000;

/** Time of the first fix if it was dropped as older than the recording, else `Infinity`. */
let droppedFirstMs = Infinity;
/**
 * Time of the last fix if it was older than the last point, else `Infinity`. A single such fix is a delayed one. If
 * a newer fix is still older than the last point, the clock was set back.
 */
let lateMs = Infinity;

/**
 * Sets `resumed` on the points after an interruption, so that the way before them doesn't count. It ends at
 * the first point without a gap before it, since the first fix can be an old one from elsewhere.
 */
function markResumed(points: TrailPoint[], known: number, intervalM: number): TrailPoint[] {
  const marked = [...points];
  const { setRecordingInterrupted, setHasLostRecording } = useAppStore.getState();
  for (let i = Math.max(1, known); i < points.length; i++) {
    const [before, next] = [points[i - 1]!, points[i]!];
    const isGap = isSignalGap(before, next, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS);
    if (isGap || next.t - before.t > TRAIL_LOST_MIN_MS) setHasLostRecording(true);
    if (!isGap) {
      setRecordingInterrupted(false);
      break;
    }
    marked[i] = { ...next, resumed: true };
  }
  return marked;
}

/**
 * Drops the first fix if it is older than the recording: Expo may begin with the last known position, which can be
 * from elsewhere. That comes only once: if the next fix seems as old, the phone's clock is ahead of GPS time.
 */
function withoutLastKnown(fixes: readonly LocationFix[]): readonly LocationFix[] {
  const startedAt = useAppStore.getState().recordingStartedAt ?? 0;
  const firstMs = fixes[0]?.timestamp ?? 0;
  const isOld = firstMs > 0 && firstMs < startedAt - MAX_BEFORE_START_MS;
  if (!isOld || firstMs > droppedFirstMs) return fixes;
  droppedFirstMs = firstMs;
  return fixes.slice(1);
}

/** Creates the pin at the first position. The time in which its position can still improve begins here. */
function beginAt(fix: LocationFix): void {
  const point = toPoint(fix, Date.now());
  const state = useAppStore.getState();
  state.setRecordingTrailPinId(addTrailPin(point));
  state.setRecordingStartedAt(Date.now());
  state.commitTrailBatch([point], true);
}

/** Adds fixes of the background service to the recording. */
export async function handleTrailLocations(fixes: readonly LocationFix[]): Promise<void> {
  const isPinAwaited = useAppStore.getState().recordingTrailPinId === AWAITED_PIN_ID;
  const usable = isPinAwaited ? withoutLastKnown(fixes) : fixes;
  if (isPinAwaited && usable[0]) beginAt(usable[0]);
  const state = useAppStore.getState();
  const newest = usable.at(-1);
  if (!newest || state.recordingTrailPinId === null) return;
  const { recordingPoints, trailIntervalM: intervalM } = state;
  const { timestamp: newestMs } = newest;
  const known = newestMs > lateMs ? followClock(recordingPoints, newestMs) : recordingPoints;
  lateMs = newestMs < (recordingPoints.at(-1)?.t ?? 0) ? newestMs : Infinity;
  const capture = captureFixes(
    {
      points: known,
      provisional: state.recordingOriginProvisional,
      startedAt: state.recordingStartedAt,
      intervalM,
      isInterrupted: state.recordingInterrupted,
    },
    usable,
    Date.now(),
  );
  if (!capture) return;
  const points = state.recordingInterrupted
    ? markResumed(capture.points, known.length, intervalM)
    : capture.points;
  state.commitTrailBatch(makeRoom(points, intervalM), capture.provisional);
  // In the background no timer runs between deliveries, and the process may end after each.
  if (getAppState() !== "active") await flushPersistedState();
}

export const trailConsumer: LocationConsumer = {
  name: CONSUMER,
  isIdle: () => useAppStore.getState().recordingTrailPinId === null,
  handle: handleTrailLocations,
};

function trailRequest(): ConsumerRequest {
  const { recordingOriginProvisional, trailIntervalM } = useAppStore.getState();
  return {
    accuracy: LocationAccuracy.high,
    ...(recordingOriginProvisional
      ? { distanceInterval: 0, timeInterval: TRAIL_PROVISIONAL_INTERVAL_MS }
      : { distanceInterval: trailIntervalM }),
    outlivesApp: true,
    notificationTitle: i18n.t("trail.notificationTitle"),
    notificationBody: i18n.t("trail.notificationBody"),
  };
}

/** Updates the request to the location service. Android ignores changes made in the background. */
async function updateRequest(): Promise<void> {
  const isRecording = () => useAppStore.getState().recordingTrailPinId !== null;
  try {
    if (isRecording()) {
      if (getAppState() !== "active") return;
      if (!(await ensureNotificationPermission())) {
        console.warn("[trail] notifications not granted — capture runs without its notification");
      }
    }
    // The recording may have ended while the permission was requested.
    setConsumerRequest(CONSUMER, isRecording() ? trailRequest() : null);
    await reconcileLocationService();
  } catch (error) {
    const intent = isRecording() ? "record" : "stop";
    console.error(`[trail] reconcile failed (intent=${intent}):`, error);
  }
}
const reconcile = serialPasses(updateRequest);

/** Adds the air pressure to the recording. Returns a function that stops it. */
function samplePressure(): () => void {
  const release = subscribeBarometer();
  const timer = setInterval(() => {
    const now = Date.now();
    const hPa = pressureToRecord(getPressureStreamState(), now);
    if (hPa !== null) appendPressureSample(now, hPa);
  }, PRESSURE_SAMPLE_INTERVAL_MS);
  return () => {
    clearInterval(timer);
    release();
  };
}

/**
 * Checks, when the app opens or returns, whether positions were missed. In a new process a running service
 * doesn't prove the contrary: expo-location starts it again before this code runs.
 */
function noteInterruption(): void {
  const { recordingTrailPinId, setRecordingInterrupted } = useAppStore.getState();
  const hasGoneOn = hasConsumerRequest(CONSUMER) && isLocationServiceForeground();
  if (recordingTrailPinId !== null && !hasGoneOn) setRecordingInterrupted(true);
}

/**
 * Requests positions from the background service while a trail is recorded. Returns a function that
 * stops it.
 */
export function startTrailRecorder(): () => void {
  let stopSampling: (() => void) | null = null;

  function follow(): void {
    const isRecording = useAppStore.getState().recordingTrailPinId !== null;
    if (isRecording) stopSampling ??= samplePressure();
    else {
      stopSampling?.();
      stopSampling = null;
    }
    void reconcile();
  }

  const stopFollowing = onceHydrated(() => {
    noteInterruption();
    const stopPin = useAppStore.subscribe(
      ({ recordingTrailPinId: pinId, recordingAutoCreatedPin: isAutoCreated }) => ({
        pinId,
        isAutoCreated,
      }),
      (recording, before) => {
        if (recording.pinId === before.pinId) return;
        lateMs = droppedFirstMs = Infinity;
        // Two browser windows started a recording at the same time; only the other one goes on.
        const isReplaced = before.pinId !== null && recording.pinId !== null;
        if (isReplaced && before.isAutoCreated) {
          useAppStore.getState().discardUnusedTrailPin(before.pinId!);
        }
      },
      { equalityFn: shallow },
    );
    const stopRecording = useAppStore.subscribe(
      (state) => [
        state.recordingTrailPinId,
        state.trailIntervalM,
        state.recordingOriginProvisional,
      ],
      follow,
      { equalityFn: shallow, fireImmediately: true },
    );
    return () => {
      stopPin();
      stopRecording();
    };
  });
  const stopAppState = onAppStateChange((appState) => {
    if (appState !== "active") return;
    onceHydrated(() => {
      noteInterruption();
      void reconcile();
    });
  });
  return () => {
    stopFollowing();
    stopAppState();
    stopSampling?.();
  };
}
