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
 * A host takes the rally along, anybody else only themselves. Once the account is gone nobody can take
 * anything of it back, so this fails while something is left; it goes later, as after any leaving.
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
 * Deletes the account and all that the cloud keeps of it. Nothing has changed when there is no network,
 * or when the fresh login that the cloud wants for this is called off or fails. Whoever writes to the
 * cloud has to stop before.
 */
export async function deleteBackupAccount(): Promise<void> {
  const user = auth.currentUser;
  if (!user) return;
  // Without a network this fails, before anyone is asked for anything.
  await withinLimits({ timeoutMs: CLOUD_LIMIT_MS }, (signal) =>
    orAborted(signal, user.getIdToken(true)),
  );
  // Google would name the account of last time without asking.
  await leaveGoogle();
  await reauthenticateWithCredential(user, credentialOf(await chooseAccount()));

  demand(await restPut(`users/${user.uid}`, null));
  demand(await restPut(`pushTokens/${user.uid}`, null));
  await endRally(user.uid);
  await deleteUser(user);
  await forgetWakeToken();
  await leaveGoogle();
}
