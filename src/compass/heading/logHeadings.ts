import { perfLog } from "@/platform/perfLog";

const TAG = "SENSOR";
const CHECK_MS = 500;
const RATE_MS = 1000;
const STALL_MS = 2000;

/** Logs the rate of headings, for developers. */
export function logHeadings(): { count: () => void; stop: () => void } {
  let samples = 0;
  let countedFromMs = performance.now();
  let heardAtMs = countedFromMs;
  perfLog(TAG, "rv-subscribe");
  const timer = setInterval(() => {
    const nowMs = performance.now();
    if (nowMs - countedFromMs >= RATE_MS) {
      perfLog(TAG, "rv-rate", { samplesInLastSecond: samples });
      samples = 0;
      countedFromMs = nowMs;
    }
    const msSinceLast = Math.round(nowMs - heardAtMs);
    if (msSinceLast > STALL_MS) perfLog(TAG, "rv-stalled", { msSinceLast });
  }, CHECK_MS);
  return {
    count() {
      samples++;
      heardAtMs = performance.now();
    },
    stop() {
      clearInterval(timer);
      perfLog(TAG, "rv-unsubscribe");
    },
  };
}
