import { signOut } from "firebase/auth";
import { signOutOfGoogle } from "@/platform/googleSignIn";
import { orAborted, withinLimits } from "@/platform/network";
import { auth } from "./cloud";
import { leaveActiveRally } from "./leaveRally";
import { unregisterRallyWakeToken } from "./wakeToken";

const GOOGLE_LIMIT_MS = 3000;

/** Otherwise the next sign-in would offer only the same account. */
export const leaveGoogle = () =>
  withinLimits({ timeoutMs: GOOGLE_LIMIT_MS }, (signal) =>
    orAborted(signal, signOutOfGoogle()),
  ).catch(() => {});

/** Works without a network too: removals from the database wait for one. */
export async function signOutBackup(): Promise<void> {
  // First, since Google's sign-out may take seconds, during which nothing must be shared.
  await leaveActiveRally();
  await leaveGoogle();
  if (auth.currentUser) await unregisterRallyWakeToken(auth.currentUser);
  await signOut(auth);
}
