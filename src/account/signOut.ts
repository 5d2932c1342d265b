import { signOut } from "firebase/auth";
import { signOutOfGoogle } from "@/platform/googleSignIn";
import { orAborted, withinLimits } from "@/platform/network";
import { auth } from "./cloud";
import { leaveActiveRally } from "./leaveRally";
import { unregisterRallyWakeToken } from "./wakeToken";

const GOOGLE_LIMIT_MS = 3000;

/** Without it the next sign-in merely proposes the same account. */
export const leaveGoogle = () =>
  withinLimits({ timeoutMs: GOOGLE_LIMIT_MS }, (signal) =>
    orAborted(signal, signOutOfGoogle()),
  ).catch(() => {});

/** Works without a network too: what the cloud must be told waits for one. */
export async function signOutBackup(): Promise<void> {
  // Google may take its time, and nothing must be shared meanwhile.
  await leaveActiveRally();
  await leaveGoogle();
  if (auth.currentUser) await unregisterRallyWakeToken(auth.currentUser);
  await signOut(auth);
}
