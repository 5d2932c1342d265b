import * as v from "valibot";
import { auth } from "@/cloud/client";
import { idToken, rallyUid } from "@/cloud/credential";
import { request } from "@/cloud/request";
import { restPut } from "@/cloud/rest";
import { rlog, rwarn } from "@/location/log";
import { WAKE_API_URL } from "@/platform/buildSettings";
import { RALLY_FOCUS_TTL_MS } from "@/rules/rally";

/** Statuses of the wake service for a push that was sent, or left out because of a recent one. */
const DELIVERED = ["sent", "deduped"];
const replySchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({
    status: v.fallback(v.optional(v.string()), undefined),
    error: v.fallback(v.optional(v.string()), undefined),
  }),
);

const short = (uid: string) => uid.slice(0, 4);
const pathOf = (rallyId: string, target: string, own: string) =>
  `rallies/${rallyId}/focus/${target}/${own}`;

/** Writes a request for faster updates, which lasts ten minutes. Returns whether that succeeded. */
export async function requestRallyFocus(rallyId: string, target: string): Promise<boolean> {
  // At the start of the app the sign-in may not be restored yet.
  await auth.authStateReady();
  const own = rallyUid();
  if (own === null) rwarn("[rally] focus request skipped — not signed in");
  if (own === null || own === target) return false;
  rlog("[rally] focus → requesting boost from", short(target));
  const path = pathOf(rallyId, target, own);
  const result = await restPut(path, Date.now() + RALLY_FOCUS_TTL_MS);
  if (!result.ok) rwarn("[rally] focus request failed:", result.reason);
  return result.ok;
}

/** Withdraws the request. If that fails, it expires by itself. */
export async function clearRallyFocus(rallyId: string, target: string): Promise<void> {
  const own = rallyUid();
  if (own === null) return;
  rlog("[rally] focus ← withdrawing boost request from", short(target));
  await restPut(pathOf(rallyId, target, own), null);
}

export interface RallyWakeResult {
  /** Whether the push was delivered. */
  pushed: boolean;
  outcome: string;
}

/** Asks the wake service to wake a member's phone by a push. Never rejects. */
export async function requestRallyWake(
  rallyId: string,
  targetUid: string,
): Promise<RallyWakeResult> {
  if (rallyUid() === null) return { pushed: false, outcome: "not-signed-in" };
  if (WAKE_API_URL === null) return { pushed: false, outcome: "no service" };
  const token = await idToken();
  if (token === null) return { pushed: false, outcome: "failed" };
  const { ok, status, text } = await request(`${WAKE_API_URL}/wake`, {
    method: "POST",
    headers: { Authorization: `Bearer ${token}`, "Content-Type": "application/json" },
    body: JSON.stringify({ rallyId, targetUid }),
  });
  rlog("[wake] →", short(targetUid), status, text);
  const { success, output } = v.safeParse(replySchema, text);
  if (!success) return { pushed: false, outcome: "failed" };
  if (!ok) return { pushed: false, outcome: output.error ?? `http ${status}` };
  const outcome = output.status ?? "unknown";
  return { pushed: DELIVERED.includes(outcome), outcome };
}
