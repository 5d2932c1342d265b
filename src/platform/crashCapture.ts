import { onUncaughtError } from "./errors";
import { storage } from "./storage";

const KEY = "pellmora.lastNativeError.v1";

/** The last uncaught script error. It is stored for the developer tab. */
export interface NativeErrorRecord {
  /** ISO 8601 in UTC. */
  at: string;
  isFatal: boolean;
  message: string;
  stack: string;
}

export function errorText(error: unknown): string {
  const message = (error as { message?: unknown } | null)?.message;
  return String(message || error);
}

export function errorStack(error: unknown): string {
  return String((error as { stack?: unknown } | null)?.stack ?? "");
}

function save(error: unknown, isFatal: boolean, prefix = ""): void {
  try {
    const record: NativeErrorRecord = {
      at: new Date().toISOString(),
      isFatal,
      message: prefix + errorText(error),
      stack: errorStack(error),
    };
    storage.setItem(KEY, JSON.stringify(record)).catch(() => {});
  } catch {
    // The error handler itself must not throw.
  }
}

let installed = false;

/** Stores every uncaught script error; the handler installed before still gets it. */
export function installNativeErrorCapture(): void {
  if (installed) return;
  installed = true;
  onUncaughtError((error, isFatal) => save(error, isFatal));
}

/** Stores an error caught by an error boundary. */
export function captureBoundaryError(error: unknown): void {
  save(error, false, "[render] ");
}

/** Null if there is no record or it can't be read. */
export async function getLastNativeError(): Promise<NativeErrorRecord | null> {
  try {
    const record: unknown = JSON.parse((await storage.getItem(KEY)) ?? "null");
    return isRecord(record) ? record : null;
  } catch {
    return null;
  }
}

export async function clearLastNativeError(): Promise<void> {
  await storage.write({ remove: [[KEY, KEY]] }).catch(() => {});
}

function isRecord(value: unknown): value is NativeErrorRecord {
  const { at, message, stack } = (value ?? {}) as Partial<NativeErrorRecord>;
  return [at, message, stack].every((text) => typeof text === "string");
}
