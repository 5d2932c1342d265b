/*
 * Reads and writes database nodes over REST as the current rally user. `restRead` and `restPut`
 * both go through `restRequest`, which fetches a token, sends the request and turns failures into
 * a `reason` instead of rejecting when the network fails. The shared `phase` follows these two
 * steps for `currentRestPhase`.
 */
import { rallyUser } from "@/account/rallyUser";
import { nodeAddress, request } from "@/account/rest";
import { idToken } from "./credential";
import { rlog, rwarn } from "./log";

export { loadPersistedRallyUser } from "@/account/rallyUser";
export { SERVER_TIME } from "@/account/rest";
export { warmRallyCredential } from "./credential";

export type RestResult = { ok: true } | { ok: false; reason: string };
type RestReply = { ok: true; text: string } | { ok: false; reason: string; text: string };
type ReadResult = { ok: true; value: unknown } | { ok: false; reason: string };

export const rallyUid = () => rallyUser()?.uid ?? null;

/** What the request under way waits for: tells where one that never ends got stuck. */
let phase: "token" | "request" | null = null;
export const currentRestPhase = () => phase;

/** The database's rules refuse a request with 401, elsewhere with 403: both mean the same here. */
export const isRefused = (reason: string | undefined) =>
  reason === "unauthorized" || reason === "forbidden";

export const logPlainRead = (what: string) => rlog(`[rally] ${what} via REST (socket down)`);

async function restRequest(path: string, method: string, body?: string): Promise<RestReply> {
  const failed = (reason: string, text = "") => ({ ok: false, reason, text }) as const;
  // Only a 401 leads to the second pass, which passes true to `idToken` to force a new token.
  // Every other outcome returns at once, so a request is sent at most twice.
  for (const isRetry of [false, true]) {
    phase = "token";
    const token = await idToken(isRetry).finally(() => (phase = null));
    if (token === null) return failed("no-token");
    phase = "request";
    const reply = await request(nodeAddress(path, token), method, body)
      .catch(() => null)
      .finally(() => (phase = null));
    if (!reply) return failed("network");
    if (reply.ok) return { ok: true, text: reply.text };
    if (reply.status === 403) return failed("forbidden", reply.text);
    if (reply.status !== 401) return failed(`http-${reply.status}`, reply.text);
    if (!isRetry) rwarn("[rally] REST 401 — forcing a token refresh and retrying once");
  }
  // Reached only after two 401 replies, so a fresh token didn't help either.
  return failed("unauthorized");
}

export async function restRead(path: string): Promise<ReadResult> {
  const reply = await restRequest(path, "GET");
  if (!reply.ok) {
    rwarn("[rally] REST read failed —", reply.reason);
    return { ok: false, reason: reply.reason };
  }
  try {
    // The text "null" parses to a successful read with the value null, which callers can tell from
    // a failed read.
    return { ok: true, value: JSON.parse(reply.text) };
  } catch {
    return { ok: false, reason: "no-json" };
  }
}

export async function restPut(path: string, value: unknown): Promise<RestResult> {
  // A null value is sent as the text "null", which deletes the node in the Realtime Database.
  const reply = await restRequest(path, "PUT", JSON.stringify(value));
  if (reply.ok) return { ok: true };
  rwarn("[rally] REST write failed —", reply.reason, reply.text);
  return { ok: false, reason: reply.reason };
}
