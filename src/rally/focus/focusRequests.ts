import * as v from "valibot";
import { auth } from "@/account/cloud";
import { idToken, rallyUid } from "@/account/credential";
import { request } from "@/account/request";
import { restPut } from "@/account/rest";
import { rlog, rwarn } from "@/location/log";
import { WAKE_API_URL } from "@/platform/buildSettings";
import { RALLY_FOCUS_TTL_MS } from "@/rules/rally";

/** The wake service's statuses when a push has gone out, or one a moment ago was enough. */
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

/** Asks a member's phone for faster updates, for ten minutes. Returns whether that was written. */
export async function requestRallyFocus(rallyId: string, target: string): Promise<boolean> {
  // A screen that was opened by its address may get here before the sign-in is restored.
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

/** Withdraws the request. Without a network it expires by itself. */
export async function clearRallyFocus(rallyId: string, target: string): Promise<void> {
  const own = rallyUid();
  if (own === null) return;
  rlog("[rally] focus ← withdrawing boost request from", short(target));
  await restPut(pathOf(rallyId, target, own), null);
}

interface RallyWakeResult {
  /** Whether a push was sent. */
  pushed: boolean;
  outcome: string;
}

/** Asks the wake service for a push to a phone that may be asleep in a pocket. Never fails. */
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
