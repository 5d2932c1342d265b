export type ErrorListener = (error: unknown, isFatal: boolean) => void;

interface ErrorUtils {
  getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
  setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
}

/** Tells of every uncaught script error, before whoever handled them so far. */
export function onUncaughtError(listener: ErrorListener): void {
  const { ErrorUtils: utils } = globalThis as { ErrorUtils?: ErrorUtils };
  if (!utils) return;
  const previous = utils.getGlobalHandler();
  utils.setGlobalHandler((error, isFatal) => {
    listener(error, Boolean(isFatal));
    previous?.(error, isFatal);
  });
}
