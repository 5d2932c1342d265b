import type { KeepAppOffline } from "./types";

/** Delay that lets the first screen load before the files are cached. */
const DELAY_MS = 2000;

function keep(): void {
  // `serviceWorker` is undefined in some private windows and without a secure connection.
  navigator.serviceWorker
    ?.register("/service-worker.js")
    .catch((error: unknown) => console.warn("[offline] files are not kept", error));
}

export const keepAppOffline: KeepAppOffline = () => {
  // Files change constantly during development.
  if (__DEV__) return () => {};
  const timer = setTimeout(keep, DELAY_MS);
  return () => clearTimeout(timer);
};
