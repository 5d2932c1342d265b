import { rwarn } from "@/location/log";
import { orAborted } from "@/platform/network";
import { idToken } from "./credential";
import { type RequestOptions, requestNode } from "./request";

/*
 * Access to the database by plain HTTP requests. A write either succeeds or fails; the socket client
 * would queue it without a network and send it when it is out of date.
 */

/** Placeholder in a written value, which the database replaces by its own time. */
export const SERVER_TIME = { ".sv": "timestamp" } as const;

let phase: "token" | "request" | null = null;
/** Current step of the latest request, for the log when it hangs. */
export const currentRestPhase = () => phase;

/**
 * `reason` is "no-token" without an ID token, "network" without a reply, "unauthorized" (401),
 * "forbidden" (403), "http-" and any other status, or "no-json".
 */
type Failure = { ok: false; reason: string };
export type ReadResult = { ok: true; value: unknown } | Failure;
export type RestResult = { ok: true } | Failure;

const REASONS = new Map([
  [0, "network"],
  [401, "unauthorized"],
  [403, "forbidden"],
]);

/** Whether the database's rules refused a request. The hosted database answers 401, others 403. */
export const isRefused = (reason: string | undefined) =>
  reason === "unauthorized" || reason === "forbidden";

async function restRequest(
  path: string,
  method: string,
  body?: string,
  options: RequestOptions = {},
): Promise<{ ok: true; text: string } | (Failure & { text: string })> {
  async function attempt(force: boolean) {
    phase = "token";
    const minted = idToken(force);
    const token = await (options.signal ? orAborted(options.signal, minted) : minted);
    if (token === null) return null;
    phase = "request";
    return requestNode(path, token, { method, body }, options);
  }
  try {
    let reply = await attempt(false);
    if (reply?.status === 401) {
      rwarn("[rally] REST 401 — forcing a token refresh and retrying once");
      reply = await attempt(true);
    }
    if (!reply) return { ok: false, reason: "no-token", text: "" };
    const { ok, status, text } = reply;
    return ok ? { ok, text } : { ok, reason: REASONS.get(status) ?? `http-${status}`, text };
  } catch {
    return { ok: false, reason: "network", text: "" };
  } finally {
    phase = null;
  }
}

/** Reads a node; the value of an absent one is null. */
export async function restRead(path: string, options?: RequestOptions): Promise<ReadResult> {
  const reply = await restRequest(path, "GET", undefined, options);
  if (!reply.ok) {
    rwarn("[rally] REST read failed —", reply.reason);
    return { ok: false, reason: reply.reason };
  }
  try {
    return { ok: true, value: JSON.parse(reply.text) };
  } catch {
    return { ok: false, reason: "no-json" };
  }
}

/** Reads a node. Null if it is absent or the read fails. */
export async function restGet(path: string): Promise<unknown> {
  const read = await restRead(path);
  return read.ok ? read.value : null;
}

async function write(
  method: string,
  path: string,
  value: unknown,
  options?: RequestOptions,
): Promise<RestResult> {
  const reply = await restRequest(path, method, JSON.stringify(value), options);
  if (reply.ok) return { ok: true };
  rwarn("[rally] REST write failed —", reply.reason, reply.text);
  return { ok: false, reason: reply.reason };
}

/** Replaces a node; null removes it. */
export const restPut = (path: string, value: unknown) => write("PUT", path, value);

/** Replaces several nodes below `path` in one write. The keys of `values` are their relative paths. */
export const restUpdate = (path: string, values: object, options?: RequestOptions) =>
  write("PATCH", path, values, options);
