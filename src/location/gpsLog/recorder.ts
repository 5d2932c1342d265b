/*
 * Writes a GPS log while the store's `devGpsRecording` switch is on. Switching it on opens a file
 * with a header; after that, positions from the store and rotation samples are pushed to the
 * writer, which is also set as the active log, and a timer flushes it. Switching it off detaches
 * all sources and flushes what is left.
 */
import { startAfter } from "@/lib/startAfter";
import { onAppStateChange } from "@/platform/appState";
import { followRotation } from "@/sensors/followRotation";
import { useAppStore } from "@/store/appStore";
import { isScreenshotModeActive } from "@/store/screenshotMode";
import { toLogFix } from "./lines";
import { GpsLogWriter, setActiveGpsLog } from "./writer";

const FLUSH_INTERVAL_MS = 5000;
const SAMPLE_INTERVAL_MS = 250;

/** Simulated headings and replayed positions are not recorded. */
function isLive(): boolean {
  return !isScreenshotModeActive() && useAppStore.getState().devGpsReplayFile === null;
}

function recordInto(writer: GpsLogWriter): () => void {
  // A failed write is only reported, so the recording goes on and the next interval tries again.
  const flush = () =>
    void writer.flush().catch((error: unknown) => console.warn("[gps-log] flush failed:", error));
  // Lets the first sample through, whatever the clock reads.
  let sampledAtMs = -Infinity;

  setActiveGpsLog(writer);
  const stopPositions = useAppStore.subscribe(
    (state) => state.sharedUserLocation,
    (at) => {
      if (at && isLive()) writer.push(toLogFix(Date.now(), at));
    },
  );
  const stopSamples = followRotation(
    ({ qx, qy, qz, qw, headingDeg, accuracy }) => {
      // Spacing uses the monotonic clock, which a change of the system time can't disturb; the
      // logged `rt` is wall time, like that of the fixes.
      const nowMs = performance.now();
      if (nowMs - sampledAtMs < SAMPLE_INTERVAL_MS || !isLive()) return;
      sampledAtMs = nowMs;
      const hd = headingDeg != null && headingDeg >= 0 ? headingDeg : null;
      writer.push({ type: "rv", rt: Date.now(), q: [qx, qy, qz, qw], hd, a: accuracy });
    },
    { tag: "gps-recorder", intervalMs: SAMPLE_INTERVAL_MS },
  );
  const timer = setInterval(flush, FLUSH_INTERVAL_MS);
  // Save now: the system may end the process in the background.
  const stopLooking = onAppStateChange((state) => state !== "active" && flush());

  return () => {
    setActiveGpsLog(null);
    clearInterval(timer);
    stopLooking();
    stopPositions();
    stopSamples();
    // Last, after the sources are detached, so that it includes everything they pushed.
    flush();
  };
}

function startRecording(): () => void {
  const { cachedDeclination: declination, headingTrim } = useAppStore.getState();
  const opening = GpsLogWriter.open({ startedAt: Date.now(), declination, headingTrim }).catch(
    (error: unknown) => {
      console.warn("[gps-log] could not start recording:", error);
      return null;
    },
  );
  return startAfter(opening, (writer) => {
    if (writer) return recordInto(writer);
    // Opening failed: the switch goes back to off, so the store doesn't claim a recording that
    // isn't running.
    useAppStore.getState().setDevGpsRecording(false);
    return () => {};
  });
}

/** Records while `devGpsRecording` is on; returns a function that stops it. */
export function startGpsRecorder(): () => void {
  let stop = () => {};
  function follow(isOn: boolean) {
    // The previous recording ends before another starts, so two never feed the log side by side.
    stop();
    stop = isOn ? startRecording() : () => {};
  }
  // Without `fireImmediately`, a switch that is already on would be ignored until its next change.
  const stopFollowing = useAppStore.subscribe((state) => state.devGpsRecording, follow, {
    fireImmediately: true,
  });
  return () => {
    // Unsubscribed first, so that a later change of the switch can't start a new recording.
    stopFollowing();
    follow(false);
  };
}
