export interface RequestLimits {
  timeoutMs: number;
  /** The caller's own way to call the request off. */
  signal?: AbortSignal;
}

/** Runs a request under a time limit that holds until its answer has been read. */
export async function withinLimits<T>(
  { timeoutMs, signal }: RequestLimits,
  request: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const limit = new AbortController();
  const timer = setTimeout(
    () => limit.abort(new Error(`No answer within ${timeoutMs} ms`)),
    timeoutMs,
  );
  try {
    return await request(signal ? AbortSignal.any([signal, limit.signal]) : limit.signal);
  } finally {
    clearTimeout(timer);
  }
}

/** Rejects when the signal does, also while something that takes no signal is still at work. */
export function orAborted<T>(signal: AbortSignal, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(signal.reason);
    if (signal.aborted) abort();
    signal.addEventListener("abort", abort);
    work.then(resolve, reject).finally(() => signal.removeEventListener("abort", abort));
  });
}
