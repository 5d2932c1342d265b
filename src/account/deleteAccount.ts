import { deleteUser, reauthenticateWithCredential } from "firebase/auth";
import { auth } from "@/cloud/client";
import { finishRemovals } from "@/cloud/removals";
import { isRefused, restPut, type RestResult, SERVER_TIME } from "@/cloud/rest";
import { inTime } from "@/lib/inTime";
import { useAppStore } from "@/store/appStore";
import { leaveActiveRally } from "./leaveRally";
import { getCredential } from "./signIn";
import { leaveGoogle } from "./signOut";
import { forgetWakeToken } from "./wakeToken";

const TOKEN_TIMEOUT_MS = 5000;

function ensureOk(result: RestResult): void {
  if (!result.ok) throw new Error(`The cloud hasn't deleted everything: ${result.reason}`);
}

/**
 * Ends the rally if the user is its host, and leaves it. Rejects if the user's records are not removed,
 * since nobody could do that without the account.
 */
async function endRally(uid: string): Promise<void> {
  const { activeRally } = useAppStore.getState();
  if (activeRally?.role === "host") {
    const ended = await restPut(`rallies/${activeRally.id}/meta/expiresAt`, SERVER_TIME);
    // Refused if the rally no longer exists.
    if (!ended.ok && !isRefused(ended.reason)) ensureOk(ended);
  }
  await leaveActiveRally();
  await finishRemovals(uid);
}

/**
 * Deletes the account and its data in the cloud. Nothing changes without a network, or if the new login
 * that this requires is cancelled or fails. The backup must be switched off before.
 */
export async function deleteBackupAccount(): Promise<void> {
  const user = auth.currentUser;
  if (!user) return;
  // Rejects without a network, before the account chooser opens.
  await inTime(user.getIdToken(true), TOKEN_TIMEOUT_MS);
  // Otherwise Google would use the last account without asking.
  await leaveGoogle();
  await reauthenticateWithCredential(user, await getCredential("google"));

  // If the account remains because a later step fails, the backup needs all records again.
  useAppStore.setState({ backupAccount: null, backupQueue: {} });
  ensureOk(await restPut(`users/${user.uid}`, null));
  ensureOk(await restPut(`pushTokens/${user.uid}`, null));
  await endRally(user.uid);
  await deleteUser(user);
  await forgetWakeToken();
  await leaveGoogle();
}
