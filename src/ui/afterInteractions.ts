/** Timeout of the wait for an idle moment. */
const TIMEOUT_MS = 500;

/** Runs a task when the app is idle; returns a function that cancels it. */
export function afterInteractions(callback: () => void): () => void {
  if (typeof requestIdleCallback === "function") {
    const id = requestIdleCallback(callback, { timeout: TIMEOUT_MS });
    return () => cancelIdleCallback(id);
  }
  const timer = setTimeout(callback, 0);
  return () => clearTimeout(timer);
}
