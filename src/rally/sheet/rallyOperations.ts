import { leaveActiveRally } from "@/account/leaveRally";
import { ensureBackupSignIn } from "@/account/signIn";
import { createRally, joinRally } from "@/rally/core/membership";

/* The operations of the rally sheet. Loaded on first use, since they need the cloud client. */

/** Does nothing if the user cancels the sign-in. Rejects if no rally could be created. */
export async function startRally(name: string, durationMs: number): Promise<void> {
  if (await ensureBackupSignIn()) await createRally(name, durationMs);
}

/** Takes a normalized code. */
export async function signInAndJoin(code: string) {
  return (await ensureBackupSignIn()) ? joinRally(code) : "not-signed-in";
}

export { leaveActiveRally };
