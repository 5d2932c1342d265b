/** The longest that an idle moment is waited for. */
const TIMEOUT_MS = 500;

/** Runs once the app has an idle moment; returns the way to call it off. */
export function afterInteractions(callback: () => void): () => void {
  if (typeof requestIdleCallback === "function") {
    const id = requestIdleCallback(callback, { timeout: TIMEOUT_MS });
    return () => cancelIdleCallback(id);
  }
  const timer = setTimeout(callback, 0);
  return () => clearTimeout(timer);
}
