import * as v from "valibot";
import { auth } from "@/account/cloud";
import { reasonOf } from "@/account/reasonOf";
import { WAKE_API_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import { rlog, rwarn } from "@/rally/core/log";
import { rallyUid, restPut } from "@/rally/core/rest";
import { RALLY_FOCUS_TTL_MS } from "@/rules/rally";

const WAKE_TIMEOUT_MS = 15_000;
/** What the service answers when a push is on its way, or one went out a moment ago. */
const DELIVERED = ["sent", "deduped"];
const replySchema = v.object({
  status: v.fallback(v.optional(v.string()), undefined),
  error: v.fallback(v.optional(v.string()), undefined),
});

const short = (uid: string) => uid.slice(0, 4);
const pathOf = (rallyId: string, target: string, own: string) =>
  `rallies/${rallyId}/focus/${target}/${own}`;

/** Asks somebody's phone for faster updates, for ten minutes. True once that is written. */
export async function requestRallyFocus(rallyId: string, target: string): Promise<boolean> {
  // A screen that was opened by its address asks before it is known who has signed in.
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

/** One that can't be withdrawn runs out by itself. */
export async function clearRallyFocus(rallyId: string, target: string): Promise<void> {
  const own = rallyUid();
  if (own === null) return;
  rlog("[rally] focus ← withdrawing boost request from", short(target));
  await restPut(pathOf(rallyId, target, own), null);
}

interface RallyWakeResult {
  /** A push has gone out to the phone. */
  pushed: boolean;
  outcome: string;
}

/** Has a phone woken that may be asleep in a pocket. Never fails. */
export async function requestRallyWake(
  rallyId: string,
  targetUid: string,
): Promise<RallyWakeResult> {
  const user = auth.currentUser;
  if (!user) return { pushed: false, outcome: "not-signed-in" };
  if (WAKE_API_URL === null) return { pushed: false, outcome: "no service" };
  try {
    const { ok, status, text } = await withinLimits(
      { timeoutMs: WAKE_TIMEOUT_MS },
      async (signal) => {
        const reply = await fetch(`${WAKE_API_URL}/wake`, {
          method: "POST",
          headers: {
            Authorization: `Bearer ${await user.getIdToken()}`,
            "Content-Type": "application/json",
          },
          body: JSON.stringify({ rallyId, targetUid }),
          signal,
        });
        return { ok: reply.ok, status: reply.status, text: await reply.text() };
      },
    );
    rlog("[wake] →", short(targetUid), status, text);
    const reply = v.parse(replySchema, JSON.parse(text));
    if (!ok) return { pushed: false, outcome: reply.error ?? `http ${status}` };
    const outcome = reply.status ?? "unknown";
    return { pushed: DELIVERED.includes(outcome), outcome };
  } catch (error) {
    rwarn("[wake] request failed:", reasonOf(error));
    return { pushed: false, outcome: "failed" };
  }
}
