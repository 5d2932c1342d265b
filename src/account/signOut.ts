import { signOut } from "firebase/auth";
import { auth } from "@/cloud/client";
import { inTime } from "@/lib/inTime";
import { signOutOfGoogle } from "@/platform/googleSignIn";
import { leaveActiveRally } from "./leaveRally";
import { unregisterRallyWakeToken } from "./wakeToken";

const GOOGLE_TIMEOUT_MS = 3000;

/** Signs out of Google on the device, so that the next sign-in shows the account chooser. */
export const leaveGoogle = () => inTime(signOutOfGoogle(), GOOGLE_TIMEOUT_MS).catch(() => {});

/** Signs the user out, also without a network: the removals from the database are done later. */
export async function signOutBackup(): Promise<void> {
  // First, because Google's sign-out may take seconds, and nothing must be shared meanwhile.
  await leaveActiveRally();
  await leaveGoogle();
  await unregisterRallyWakeToken();
  const user = auth.currentUser;
  await signOut(auth);
  // Again, because a join may have ended meanwhile.
  await leaveActiveRally(user);
}
