/*
 * Counts samples between ticks of a timer and logs from that timer, so a sample itself costs
 * little. The caller passes each sample to `count` and must call `stop`, or the timer runs on.
 */
import { isPerfLogEnabled, perfLog } from "@/platform/perfLog";
import type { RotationVectorSample } from "@/sensors/rotationVector";

const TAG = "SENSOR";
const CHECK_MS = 500;
const RATE_MS = 1000;
const STALL_MS = 2000;

/** Logs the start, the rate and the stalls of a subscription to headings, for developers. */
export function logHeadings(): { count: (sample: RotationVectorSample) => void; stop: () => void } {
  let isFirst = true;
  let samples = 0;
  let countedFromMs = performance.now();
  // Starts at the subscription, so a sensor that never sends a sample counts as stalled too.
  let lastSampleMs = countedFromMs;
  perfLog(TAG, "rv-subscribe", { appActive: true });
  const timer = setInterval(() => {
    const nowMs = performance.now();
    // Checked every 500 ms, so a count can span somewhat more than a second.
    if (nowMs - countedFromMs >= RATE_MS) {
      perfLog(TAG, "rv-rate", { samplesInLastSecond: samples });
      samples = 0;
      countedFromMs = nowMs;
    }
    const msSinceLast = Math.round(nowMs - lastSampleMs);
    // Repeats at each check until a sample comes.
    if (msSinceLast > STALL_MS) perfLog(TAG, "rv-stalled", { msSinceLast });
  }, CHECK_MS);
  return {
    count(sample) {
      if (isFirst && isPerfLogEnabled()) console.log("[compass] first quaternion sample", sample);
      isFirst = false;
      samples++;
      lastSampleMs = performance.now();
    },
    stop() {
      clearInterval(timer);
      perfLog(TAG, "rv-unsubscribe", { reason: "effect-cleanup", appActive: true });
    },
  };
}
