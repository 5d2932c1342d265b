import type { KeepAppOffline } from "./types";

/** Delay that lets the first screen load before the files are cached. */
const DELAY_MS = 2000;
/** Pause before the second attempt; it doubles each time. */
const RETRY_MS = 30_000;

export const keepAppOffline: KeepAppOffline = () => {
  // Files change constantly during development. `serviceWorker` is undefined in some private windows
  // and without a secure connection.
  if (__DEV__ || !navigator.serviceWorker) return () => {};
  let timer = setTimeout(keep, DELAY_MS, RETRY_MS);
  function keep(pauseMs: number) {
    timer = setTimeout(keep, pauseMs, 2 * pauseMs);
    navigator.serviceWorker
      .register("/service-worker.js")
      // `ready` resolves once a worker has cached all files.
      .then(() => navigator.serviceWorker.ready)
      .then(() => clearTimeout(timer))
      .catch((error: unknown) => console.warn("[offline] files are not kept", error));
  }
  return () => clearTimeout(timer);
};
