import { setImmediate } from "node:timers/promises";

/** Longest time without a pause, about that of a map tile. */
const TURN_MS = 40;

/**
 * Returns a function that long-running work awaits repeatedly; it pauses for other requests when
 * needed.
 */
export function takeTurns(): () => Promise<void> {
  let begunMs = performance.now();
  return async () => {
    if (performance.now() - begunMs < TURN_MS) return;
    await setImmediate();
    begunMs = performance.now();
  };
}
