import type { KeepAppOffline } from "./types";

/** Later than all that the first screen needs. */
const DELAY_MS = 2000;

function keep(): void {
  // Some browsers have none in a private window, or without a secure connection.
  navigator.serviceWorker
    ?.register("/service-worker.js")
    .catch((error: unknown) => console.warn("[offline] files are not kept", error));
}

export const keepAppOffline: KeepAppOffline = () => {
  // While the app is worked on, its files change all the time.
  if (__DEV__) return () => {};
  const timer = setTimeout(keep, DELAY_MS);
  return () => clearTimeout(timer);
};
