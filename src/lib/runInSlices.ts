/** Longest time without a pause. */
const SLICE_MS = 12;

const nextTask = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

interface SliceOptions {
  /** Called with the progress, 0 to 1. */
  onProgress?: (progress: number) => void;
  signal?: AbortSignal;
}

/**
 * Runs long work in short slices, so that the app stays responsive. The generator yields its progress,
 * 0 to 1. Rejects with the reason of an aborted signal.
 */
export async function runInSlices<T>(
  work: Generator<number, T>,
  { onProgress, signal }: SliceOptions = {},
): Promise<T> {
  let sliceEndsAt = performance.now() + SLICE_MS;
  for (;;) {
    const step = work.next();
    if (step.done) return step.value;
    if (performance.now() < sliceEndsAt) continue;
    onProgress?.(step.value);
    await nextTask();
    signal?.throwIfAborted();
    sliceEndsAt = performance.now() + SLICE_MS;
  }
}

/** Runs the generator to its end without pauses. */
export function runToEnd<T>(work: Generator<number, T>): T {
  for (;;) {
    const step = work.next();
    if (step.done) return step.value;
  }
}
