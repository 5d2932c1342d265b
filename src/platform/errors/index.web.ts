export type ErrorListener = (error: unknown, isFatal: boolean) => void;

/** Tells of every uncaught script error; the browser's own handling goes on. */
export function onUncaughtError(listener: ErrorListener): void {
  window.addEventListener("error", (event) => listener(event.error ?? event.message, false));
  window.addEventListener("unhandledrejection", (event) => listener(event.reason, false));
}
