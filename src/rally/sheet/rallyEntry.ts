import { leaveActiveRally } from "@/account/leaveRally";
import { ensureBackupSignIn } from "@/account/signIn";
import { createRally, joinRally } from "@/rally/core/membership";

/* What the sheet's buttons do. It is loaded with the first press: it brings the cloud's client along. */

/** False when nobody has signed in. Rejects when no rally could be made. */
export async function startRally(name: string, durationMs: number): Promise<boolean> {
  return (await ensureBackupSignIn()) && (await createRally(name, durationMs)) !== null;
}

/** Takes a code in a code's form. */
export async function enterRally(code: string) {
  return (await ensureBackupSignIn()) ? joinRally(code) : "not-signed-in";
}

export { leaveActiveRally };
