// The phone's clock. It jumps from one timer to the next, so scenarios never wait, and a busy
// computer changes nothing.
import { setImmediate } from "node:timers";
import { attempt } from "./problems.ts";

interface Timer {
  at: number;
  action: () => void;
  periodMs?: number;
  /** Whether the app has set it, and not the phone. */
  isOfApp?: boolean;
}

const startedAt = Date.now();
const timers = new Map<number, Timer>();
let now = 0;
let lastId = 0;
let isTicking = false;
let openRequests = 0;

/** Android stops the timers of an app in the background, except while it handles a task. */
export const app = { isInFront: true, openTasks: 0 };

/** Milliseconds since the phone was switched on. */
export const time = () => now;
export const date = () => startedAt + Math.floor(now);

function nextTimer() {
  const isAppStopped = !app.isInFront && app.openTasks === 0;
  let next: [number, Timer] | null = null;
  for (const entry of timers) {
    if (entry[1].isOfApp && isAppStopped) continue;
    if (!next || entry[1].at < next[1].at) next = entry;
  }
  return next;
}

function tick() {
  const next = nextTimer();
  isTicking = next !== null && (openRequests === 0 || next[1].at <= now);
  if (!next || !isTicking) return;
  const [id, timer] = next;
  now = Math.max(now, timer.at);
  if (timer.periodMs) timer.at = now + timer.periodMs;
  else timers.delete(id);
  attempt(timer.action);
  // Promises are handled first.
  setImmediate(tick);
}

function resume() {
  if (!isTicking) setImmediate(tick);
  isTicking = true;
}

function start(delayMs: number, timer: Omit<Timer, "at">): number {
  lastId += 1;
  timers.set(lastId, { at: now + delayMs, ...timer });
  resume();
  return lastId;
}

export const after = (delayMs: number, action: () => void) => start(delayMs, { action });

export const every = (periodMs: number, action: () => void) =>
  start(periodMs, { action, periodMs });

export const cancel = (id: number) => void timers.delete(id);

export const wait = (seconds: number) =>
  new Promise<void>((resolve) => void after(seconds * 1000, resolve));

type SetTimer = (
  action: (...values: unknown[]) => void,
  ms: number,
  ...values: unknown[]
) => number;

/** The app's own `setTimeout` and `setInterval`. */
export const setTimer: SetTimer = (action, ms, ...values) =>
  start(Math.max(1, ms || 0), { action: () => action(...values), isOfApp: true });

export const setRepeatingTimer: SetTimer = (action, ms, ...values) => {
  const periodMs = Math.max(1, ms || 0);
  return start(periodMs, { action: () => action(...values), periodMs, isOfApp: true });
};

/** The time stands still until the returned function is called. */
export function pauseClock(): () => void {
  openRequests += 1;
  return () => {
    openRequests -= 1;
    resume();
  };
}
