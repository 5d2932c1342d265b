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

export function isPerfLogEnabled(): boolean {
  return enabled;
}

let lastTick = startedAt;
let watchdog: ReturnType<typeof setInterval> | undefined;

function watchForStalls(): void {
  const now = Date.now();
  const actualMs = now - lastTick;
  lastTick = now;
  const lateBy = actualMs - WATCHDOG_INTERVAL_MS;
  if (lateBy > STALL_MS) {
    write(now, "BLOCK", "stall", { expectedMs: WATCHDOG_INTERVAL_MS, actualMs, lateBy });
  }
}

/** Stalls are watched for only while somebody reads the log: the timer keeps a phone awake. */
export function setPerfLogEnabled(on: boolean): void {
  enabled = on;
  clearInterval(watchdog);
  lastTick = Date.now();
  if (on) watchdog = setInterval(watchForStalls, WATCHDOG_INTERVAL_MS);
}
