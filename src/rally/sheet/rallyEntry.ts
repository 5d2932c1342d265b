import { leaveActiveRally } from "@/account/leaveRally";
import { ensureBackupSignIn } from "@/account/signIn";
import { createRally, joinRally } from "@/rally/core/membership";

/* The operations of the rally sheet. Loaded with the first press, since they need the cloud's client. */

/** False when nobody has signed in. Rejects when no rally could be made. */
export async function startRally(name: string, durationMs: number): Promise<boolean> {
  return (await ensureBackupSignIn()) && (await createRally(name, durationMs)) !== null;
}

/** Takes a normalized code. */
export async function enterRally(code: string) {
  return (await ensureBackupSignIn()) ? joinRally(code) : "not-signed-in";
}

export { leaveActiveRally };
