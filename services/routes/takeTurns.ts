import { setImmediate } from "node:timers/promises";

const TURN_MS = 12;

/** Long work calls it again and again: others who wait get their turn between. */
export function takeTurns(): () => Promise<void> {
  let begunMs = performance.now();
  return async () => {
    if (performance.now() - begunMs < TURN_MS) return;
    await setImmediate();
    begunMs = performance.now();
  };
}
