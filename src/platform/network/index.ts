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
