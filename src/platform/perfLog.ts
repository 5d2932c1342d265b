/**
 * Logs timings of positions, sensors, renders and stalls. Off by default; calls then return before
 * formatting any text, so they can stay in hot paths.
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

/**
 * Turns the log on or off. Stalls are detected only while it is on: the timer keeps a phone awake.
 */
export function setPerfLogEnabled(on: boolean): void {
  enabled = on;
  clearInterval(watchdog);
  lastTick = Date.now();
  if (on) watchdog = setInterval(watchForStalls, WATCHDOG_INTERVAL_MS);
}
