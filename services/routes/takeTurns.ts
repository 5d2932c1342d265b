import { setImmediate } from "node:timers/promises";

/** About as long as a map tile takes. */
const TURN_MS = 40;

/** Long work calls it again and again: others who wait get their turn between. */
export function takeTurns(): () => Promise<void> {
  let begunMs = performance.now();
  return async () => {
    if (performance.now() - begunMs < TURN_MS) return;
    await setImmediate();
    begunMs = performance.now();
  };
}
