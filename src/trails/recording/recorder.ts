import { shallow } from "zustand/shallow";
import {
  appendPressureSample,
  movePressureTimeline,
  PRESSURE_SAMPLE_INTERVAL_MS,
  pressureToRecord,
} from "@/geo/trail/pressureTimeline";
import { moveTimes } from "@/geo/trail/trailClock";
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { isSignalGap } from "@/geo/trail/trailRuns";
import type { TrailPoint } from "@/geo/types";
import { i18n } from "@/i18n";
import { ensureNotificationPermission } from "@/location/background/notificationPermission";
import type { ConsumerRequest } from "@/location/background/request";
import { serialPasses } from "@/lib/serialPasses";
import {
  type LocationConsumer,
  reconcileLocationService,
  setConsumerRequest,
} from "@/location/background/service";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { LocationAccuracy } from "@/platform/location";
import type { LocationFix } from "@/platform/location/types";
import { getPressureStreamState, subscribeBarometer } from "@/sensors/barometer";
import { flushPersistedState, onceHydrated, useAppStore } from "@/store/appStore";
import { captureFixes } from "./captureFixes";
import { makeRoom } from "./makeRoom";
import { createSkewMeter } from "./skewMeter";

const CONSUMER = "trail";
/** Interval of the fixes until the first point is settled. */
const TRAIL_PROVISIONAL_INTERVAL_MS = 1000;

const measureSkewMs = createSkewMeter();

/**
 * Nothing was recorded while the app was closed or its page suspended; true until the first fix after
 * that.
 */
let isResuming = true;

/** Marks the first point after an interruption, if it is far enough away to be a gap. */
function markResumed(points: TrailPoint[], index: number, intervalM: number): TrailPoint[] {
  const [before, next] = [points[index - 1], points[index]];
  if (!before || !next) return points;
  isResuming = false;
  return isSignalGap(before, next, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS)
    ? points.map((point) => (point === next ? { ...point, resumed: true } : point))
    : points;
}

/** Adds fixes of the background service to the recording. */
export async function handleTrailLocations(fixes: readonly LocationFix[]): Promise<void> {
  const state = useAppStore.getState();
  const newest = fixes.at(-1);
  if (!newest || state.recordingTrailPinId === null) return;
  const { recordingPoints, trailIntervalM: intervalM, recordingSkewMs } = state;
  const now = Date.now();
  // Fixes may be stamped with satellite time; the recording uses the phone's clock. Without a screen,
  // each delivery may start the app anew, so the difference is stored.
  const skewMs = measureSkewMs(newest.timestamp, now) ?? recordingSkewMs;
  const setForwardMs = Math.max(0, skewMs - recordingSkewMs);
  const capture = captureFixes(
    {
      points: moveTimes(recordingPoints, setForwardMs),
      provisional: state.recordingOriginProvisional,
      startedAt: state.recordingStartedAt,
      intervalM,
    },
    fixes.map((fix) => ({ ...fix, timestamp: fix.timestamp + skewMs })),
    now,
  );
  if (!capture) return;
  if (skewMs !== recordingSkewMs) state.setRecordingSkewMs(skewMs);
  movePressureTimeline(setForwardMs);
  const isActive = getAppState() === "active";
  // In the background the system starts the app for new fixes, so none were missed.
  const points =
    isResuming && isActive
      ? markResumed(capture.points, recordingPoints.length, intervalM)
      : capture.points;
  state.commitTrailBatch(makeRoom(points, intervalM), capture.provisional);
  // In the background no timer runs between deliveries, and the process may end after each.
  if (!isActive) await flushPersistedState();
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
    const stopPin = useAppStore.subscribe(
      ({ recordingTrailPinId: pinId, recordingAutoCreatedPin: isAutoCreated }) => ({
        pinId,
        isAutoCreated,
      }),
      (recording, before) => {
        if (recording.pinId === before.pinId) return;
        isResuming = false;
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
    isResuming ||= ENDS_WITH_PAGE;
    onceHydrated(() => void reconcile());
  });
  return () => {
    stopFollowing();
    stopAppState();
    stopSampling?.();
  };
}
