/**
 * Timing lines about positions, sensors, renders and stalls. Prints nothing until it is switched on;
 * a call then returns before any text is built, so that hot paths may keep theirs.
 */
const WATCHDOG_INTERVAL_MS = 250;
const STALL_MS = 100;

const startedAt = Date.now();
let enabled = false;

function write(now: number, tag: string, message: string, data?: unknown): void {
  const json = data === undefined ? "" : ` ${JSON.stringify(data)}`;
  console.log(`[PLM-PERF] t+${now - startedAt}ms [${tag}] ${message}${json}`);
}

export function perfLog(tag: string, message: string, data?: unknown): void {
  if (enabled) write(Date.now(), tag, message, data);
}

export function setPerfLogEnabled(on: boolean): void {
  enabled = on;
}

export function isPerfLogEnabled(): boolean {
  return enabled;
}

/** How late a tick came when that counts as a stall, else null. */
export function stallMs(actualMs: number): number | null {
  const lateBy = actualMs - WATCHDOG_INTERVAL_MS;
  return lateBy > STALL_MS ? lateBy : null;
}

let lastTick = startedAt;
const watchdog = setInterval(() => {
  const now = Date.now();
  const actualMs = now - lastTick;
  lastTick = now;
  if (!enabled) return;
  const lateBy = stallMs(actualMs);
  if (lateBy !== null) {
    write(now, "BLOCK", "stall", { expectedMs: WATCHDOG_INTERVAL_MS, actualMs, lateBy });
  }
}, WATCHDOG_INTERVAL_MS);
// In Node, where tests and benchmarks run, the timer must not keep the process alive.
(watchdog as unknown as { unref?: () => void }).unref?.();
