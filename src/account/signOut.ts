import { signOut } from "firebase/auth";
import { signOutOfGoogle } from "@/platform/googleSignIn";
import { auth } from "./cloud";
import { settledWithin } from "./settledWithin";
import { unregisterRallyWakeToken } from "./wakeToken";

const GOOGLE_LIMIT_MS = 3000;

/** Without it the next sign-in merely proposes the same account. */
export const leaveGoogle = () => settledWithin(GOOGLE_LIMIT_MS, signOutOfGoogle()).catch(() => {});

/** Works without a network too: what the cloud must be told waits for one. */
export async function signOutBackup(): Promise<void> {
  await leaveGoogle();
  if (auth.currentUser) await unregisterRallyWakeToken(auth.currentUser);
  await signOut(auth);
}
