/*
 * Puts the listener in front of the global error handler that is already set; without `ErrorUtils`
 * it does nothing.
 */
import type { ErrorWatch } from "./types";

interface ErrorUtils {
  getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
  setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
}

export const onUncaughtError: ErrorWatch["onUncaughtError"] = (listener) => {
  const { ErrorUtils: utils } = globalThis as { ErrorUtils?: ErrorUtils };
  if (!utils) return;
  const previous = utils.getGlobalHandler();
  utils.setGlobalHandler((error, isFatal) => {
    listener(error, Boolean(isFatal));
    // Reached only if the listener returns, so a listener must not throw.
    previous?.(error, isFatal);
  });
};
