import {
  appendPressureSample,
  PRESSURE_SAMPLE_INTERVAL_MS,
  pressureToRecord,
} from "@/geo/pressureTimeline";
import { i18n } from "@/i18n";
import { ensureNotificationPermission } from "@/location/background/notificationPermission";
import type { ConsumerRequest } from "@/location/background/request";
import { serialPasses } from "@/location/background/serialPasses";
import {
  type LocationConsumer,
  reconcileLocationService,
  setConsumerRequest,
} from "@/location/background/service";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { LocationAccuracy, type LocationFix } from "@/platform/location";
import { getPressureStreamState, subscribeBarometer } from "@/sensors/barometer";
import { flushPersistedState, onceHydrated, useAppStore } from "@/store/appStore";
import { captureFixes } from "./captureFixes";
import { makeRoom } from "./makeRoom";
import { createSkewMeter } from "./skewMeter";

const CONSUMER = "trail";
/** While the first point may still get better. */
const TRAIL_PROVISIONAL_INTERVAL_MS = 1000;

const skewMs = createSkewMeter();

/** In the phone's own time, like the start of the recording and the air pressures. */
function inPhoneTime(fixes: readonly LocationFix[], now: number): readonly LocationFix[] {
  const aheadMs = skewMs(fixes.at(-1)!.timestamp, now);
  if (aheadMs === 0) return fixes;
  return fixes.map((fix) => ({ ...fix, timestamp: fix.timestamp + aheadMs }));
}

/** Turns the fixes of the background service into the points of the recording. */
export const trailConsumer: LocationConsumer = {
  name: CONSUMER,
  isIdle: () => useAppStore.getState().recordingTrailPinId === null,
  async handle(fixes) {
    const state = useAppStore.getState();
    if (state.recordingTrailPinId === null) return;
    const now = Date.now();
    const capture = captureFixes(
      {
        points: state.recordingPoints,
        provisional: state.recordingOriginProvisional,
        startedAt: state.recordingStartedAt,
        intervalM: state.trailIntervalM,
      },
      inPhoneTime(fixes, now),
      now,
    );
    if (!capture) return;
    state.commitTrailBatch(makeRoom(capture.points, state.trailIntervalM), capture.provisional);
    // A phone lets no timer run between two deliveries, and may end the process after each.
    if (getAppState() !== "active") await flushPersistedState();
  },
};

function trailRequest(): ConsumerRequest {
  const { recordingOriginProvisional, trailIntervalM } = useAppStore.getState();
  return {
    accuracy: LocationAccuracy.high,
    ...(recordingOriginProvisional
      ? { distanceInterval: 0, timeInterval: TRAIL_PROVISIONAL_INTERVAL_MS }
      : { distanceInterval: trailIntervalM }),
    notificationTitle: i18n.t("trail.notificationTitle"),
    notificationBody: i18n.t("trail.notificationBody"),
  };
}

/** Also when positions are coming: a phone heeds no other wish while the app is in the background. */
async function bringInLine(): Promise<void> {
  const isRecording = () => useAppStore.getState().recordingTrailPinId !== null;
  try {
    if (isRecording()) {
      if (getAppState() !== "active") return;
      if (!(await ensureNotificationPermission())) {
        console.warn("[trail] notifications not granted — capture runs without its notification");
      }
    }
    // Asked anew: the recording may have ended while the user was asked.
    setConsumerRequest(CONSUMER, isRecording() ? trailRequest() : null);
    await reconcileLocationService();
  } catch (error) {
    const intent = isRecording() ? "record" : "stop";
    console.error(`[trail] reconcile failed (intent=${intent}):`, error);
  }
}
const reconcile = serialPasses(bringInLine);

/** Notes the air pressure for as long as a trail is recorded. */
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

/** Keeps the background service in line with the recording, for as long as the app lives. */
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

  let stopStore = () => {};
  const cancelStart = onceHydrated(() => {
    follow();
    stopStore = useAppStore.subscribe((state, before) => {
      const isSame =
        state.recordingTrailPinId === before.recordingTrailPinId &&
        state.trailIntervalM === before.trailIntervalM &&
        state.recordingOriginProvisional === before.recordingOriginProvisional;
      if (!isSame) follow();
    });
  });
  const stopAppState = onAppStateChange((appState) => {
    if (appState === "active") onceHydrated(() => void reconcile());
  });
  return () => {
    cancelStart();
    stopStore();
    stopAppState();
    stopSampling?.();
  };
}
