/*
 * Watches the gap between frames on the UI thread and writes a console line when one is too long,
 * at a limited rate. It draws nothing.
 */
import { useFrameCallback, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useAppStore } from "@/store/appStore";
import { useDial } from "./dial/DialContext";

const LATE_FRAME_MS = 12;
const LOG_INTERVAL_MS = 100;

function logLateFrame(gapMs: number, activePinIndex: number): void {
  const isLocked = useAppStore.getState().lockedBearing !== null;
  console.log(
    `[PLM-PERF] [UI-FRAME] ${gapMs.toFixed(1)}ms locked=${isLocked} active=${activePinIndex}`,
  );
}

/** Logs late frames of the UI thread, for developers. */
export function FrameDropLog() {
  const { activePinIndex } = useDial();
  // Minus infinity lets the first late frame pass the interval check, whatever its timestamp.
  const loggedAtMs = useSharedValue(-Infinity);
  useFrameCallback(({ timeSincePreviousFrame: gapMs, timestamp }) => {
    if (gapMs === null || gapMs <= LATE_FRAME_MS) return;
    if (timestamp - loggedAtMs.get() < LOG_INTERVAL_MS) return;
    loggedAtMs.set(timestamp);
    // The frame callback is a worklet on the UI thread, while the store and logLateFrame belong to
    // the JavaScript thread, so the call is handed over.
    scheduleOnRN(logLateFrame, gapMs, activePinIndex.get());
  });
  return null;
}
