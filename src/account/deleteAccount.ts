import { deleteUser, reauthenticateWithCredential } from "firebase/auth";
import { orAborted, withinLimits } from "@/platform/network";
import { useAppStore } from "@/store/appStore";
import { auth } from "./cloud";
import { leaveActiveRally } from "./leaveRally";
import { finishRemovals } from "./removals";
import { isRefused, restPut, type RestResult, SERVER_TIME } from "./rest";
import { chooseAccount, credentialOf } from "./signIn";
import { leaveGoogle } from "./signOut";
import { forgetWakeToken } from "./wakeToken";

const CLOUD_LIMIT_MS = 5000;

function demand(result: RestResult): void {
  if (!result.ok) throw new Error(`The cloud hasn't deleted everything: ${result.reason}`);
}

/**
 * Ends the rally if the user is its host, and leaves it. Fails while one of the user's records is left:
 * without the account nobody could remove it.
 */
async function endRally(uid: string): Promise<void> {
  const { activeRally } = useAppStore.getState();
  if (activeRally?.role === "host") {
    const ended = await restPut(`rallies/${activeRally.id}/meta/expiresAt`, SERVER_TIME);
    // The rules refuse it where the rally is gone already.
    if (!ended.ok && !isRefused(ended.reason)) demand(ended);
  }
  await leaveActiveRally();
  await finishRemovals(uid);
}

/**
 * Deletes the account and its data in the cloud. Changes nothing without a network, or when the required
 * fresh login is cancelled or fails. The backup must have been stopped before.
 */
export async function deleteBackupAccount(): Promise<void> {
  const user = auth.currentUser;
  if (!user) return;
  // Fails without a network, before the account chooser opens.
  await withinLimits({ timeoutMs: CLOUD_LIMIT_MS }, (signal) =>
    orAborted(signal, user.getIdToken(true)),
  );
  // Otherwise Google would reuse the last account without asking.
  await leaveGoogle();
  await reauthenticateWithCredential(user, credentialOf(await chooseAccount()));

  demand(await restPut(`users/${user.uid}`, null));
  demand(await restPut(`pushTokens/${user.uid}`, null));
  await endRally(user.uid);
  await deleteUser(user);
  await forgetWakeToken();
  await leaveGoogle();
}
