export interface RequestLimits {
  timeoutMs: number;
  /** Lets the caller cancel the request. */
  signal?: AbortSignal;
}

/** Runs a request with a timeout that includes reading the response. `restart` restarts the timeout. */
export async function withinLimits<T>(
  { timeoutMs, signal }: RequestLimits,
  request: (signal: AbortSignal, restart: () => void) => Promise<T>,
): Promise<T> {
  const limit = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  function restart(): void {
    clearTimeout(timer);
    const abort = () => limit.abort(new Error(`No answer within ${timeoutMs} ms`));
    timer = setTimeout(abort, timeoutMs);
  }
  const cancel = () => limit.abort(signal?.reason);
  if (signal?.aborted) cancel();
  signal?.addEventListener("abort", cancel);
  restart();
  try {
    return await request(limit.signal, restart);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener("abort", cancel);
  }
}

/** Reads a response as text. `onData` is called for each part that arrives. */
export async function readText(response: Response, onData: () => void): Promise<string> {
  const reader = response.body!.getReader();
  const decoder = new TextDecoder();
  let text = "";
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return text + decoder.decode();
    onData();
    text += decoder.decode(value, { stream: true });
  }
}

/** Rejects as soon as the signal aborts, even if the work itself can't be cancelled. */
export function orAborted<T>(signal: AbortSignal, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(signal.reason);
    if (signal.aborted) abort();
    signal.addEventListener("abort", abort);
    work.then(resolve, reject).finally(() => signal.removeEventListener("abort", abort));
  });
}
