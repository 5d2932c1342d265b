import type { StateFields } from "./fields";

/** A burst of changes is written this long after its last one … */
const SETTLE_MS = 1000;
/** … but a steady stream never waits longer than this. */
const MAX_WAIT_MS = 5000;
const RETRY_MS = 5000;

/**
 * Holds the one state that waits to be written. Nothing is written before `open`: what the device
 * stores has to be read, or set aside, first.
 */
export function createSnapshotWriter(write: (state: StateFields) => Promise<void>) {
  let pending: StateFields | null = null;
  let isOpen = false;
  let issued = 0;
  let lastWrite: Promise<void> = Promise.resolve();
  let settle: ReturnType<typeof setTimeout> | undefined;
  let maxWait: ReturnType<typeof setTimeout> | undefined;

  function startTimers(settleMs: number): void {
    clearTimeout(settle);
    settle = setTimeout(flushQuietly, settleMs);
    maxWait ??= setTimeout(flushQuietly, MAX_WAIT_MS);
  }

  function clearTimers(): void {
    clearTimeout(settle);
    clearTimeout(maxWait);
    settle = maxWait = undefined;
  }

  async function issue(state: StateFields): Promise<void> {
    const number = ++issued;
    try {
      await write(state);
    } catch (error) {
      // Newer data, waiting or on its way, replaces what failed.
      if (pending === null && number === issued) {
        pending = state;
        startTimers(RETRY_MS);
      }
      throw error;
    }
  }

  /** Writes what waits, and completes when it is stored; rejects when that failed. */
  function flush(): Promise<void> {
    if (!isOpen || pending === null) return lastWrite;
    clearTimers();
    const state = pending;
    pending = null;
    lastWrite = issue(state);
    // Whoever waits for this write learns of its failure; for the others it is no unhandled one.
    lastWrite.catch(() => {});
    return lastWrite;
  }

  function flushQuietly(): void {
    flush().catch((error: unknown) => console.warn("[store] write failed", error));
  }

  return {
    schedule(state: StateFields): void {
      pending = state;
      if (isOpen) startTimers(SETTLE_MS);
    },
    /** Forgets what waits, because the state it belongs to has been replaced. */
    discard(): void {
      pending = null;
      clearTimers();
    },
    open(): void {
      isOpen = true;
      if (pending !== null) startTimers(SETTLE_MS);
    },
    flush,
    flushQuietly,
  };
}
