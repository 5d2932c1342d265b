/** A burst of changes is written this long after its last one … */
export const SETTLE_MS = 1000;
/** … but a steady stream never waits longer than this. */
export const MAX_WAIT_MS = 5000;

interface SaveTimer {
  start: (settleMs?: number) => void;
  stop: () => void;
  isRunning: () => boolean;
}

export function createSaveTimer(save: () => void): SaveTimer {
  let settle: ReturnType<typeof setTimeout> | undefined;
  let maxWait: ReturnType<typeof setTimeout> | undefined;

  function stop(): void {
    clearTimeout(settle);
    clearTimeout(maxWait);
    settle = maxWait = undefined;
  }
  function fire(): void {
    stop();
    save();
  }
  return {
    start(settleMs = SETTLE_MS) {
      clearTimeout(settle);
      settle = setTimeout(fire, settleMs);
      maxWait ??= setTimeout(fire, Math.max(settleMs, MAX_WAIT_MS));
    },
    stop,
    isRunning: () => settle !== undefined,
  };
}
