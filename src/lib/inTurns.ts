/** The app draws and answers between two turns. */
const TURN_MS = 12;

const nextTurn = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

interface TurnOptions {
  /** Told the share that is done, 0 to 1. */
  onProgress?: (share: number) => void;
  signal?: AbortSignal;
}

/**
 * Does long work without holding up the app: each step yields the share that is done. Rejects with
 * the signal's reason when it is called off.
 */
export async function inTurns<T>(
  work: Generator<number, T>,
  { onProgress, signal }: TurnOptions = {},
): Promise<T> {
  let turnEndsAt = performance.now() + TURN_MS;
  for (;;) {
    const step = work.next();
    if (step.done) return step.value;
    if (performance.now() < turnEndsAt) continue;
    onProgress?.(step.value);
    await nextTurn();
    signal?.throwIfAborted();
    turnEndsAt = performance.now() + TURN_MS;
  }
}
