/*
 * Passes uncaught browser errors and unhandled promise rejections to the listener, both as
 * non-fatal.
 */
import type { ErrorWatch } from "./types";

export const onUncaughtError: ErrorWatch["onUncaughtError"] = (listener) => {
  // Some error events carry no error object, so the message text stands in.
  window.addEventListener("error", (event) => listener(event.error ?? event.message, false));
  window.addEventListener("unhandledrejection", (event) => listener(event.reason, false));
};
