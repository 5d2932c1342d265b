import { leaveActiveRally } from "@/account/leaveRally";
import { signInIfNeeded } from "@/account/signIn";
import { reasonOf } from "@/lib/reasonOf";
import { createRally, joinRally } from "@/rally/core/membership";
import { ensureLocationPermission } from "@/rally/sharing/publisher/service";

/* The operations of the rally sheet. Loaded on first use, since they need the cloud client. */

/** Does nothing if the user cancels the sign-in. Rejects if that fails or no rally could be created. */
export async function startRally(name: string, durationMs: number) {
  if (!(await signInIfNeeded())) return "not-signed-in";
  // Without the permission, the app would leave the rally again at once.
  if (!(await ensureLocationPermission())) return "no-location";
  await createRally(name, durationMs);
  return "started";
}

/** Takes a normalized code. */
export async function signInAndJoin(code: string) {
  try {
    if (!(await signInIfNeeded())) return "not-signed-in";
  } catch (error) {
    console.warn("[rally] sign-in failed:", reasonOf(error));
    return "no-auth";
  }
  return (await ensureLocationPermission()) ? joinRally(code) : "no-location";
}

export { leaveActiveRally };
