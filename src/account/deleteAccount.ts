import { deleteUser, reauthenticateWithCredential, type User } from "firebase/auth";
import { goOffline, goOnline } from "firebase/database";
import { useAppStore } from "@/store/appStore";
import { auth, db } from "./cloud";
import { removeNode } from "./rest";
import { settledWithin } from "./settledWithin";
import { chooseAccount, credentialOf } from "./signIn";
import { leaveGoogle } from "./signOut";
import { forgetWakeToken } from "./wakeToken";

const CLOUD_LIMIT_MS = 5000;

async function deleteEverything(user: User): Promise<void> {
  const idToken = await user.getIdToken();
  await removeNode(`users/${user.uid}`, idToken);
  await removeNode(`pushTokens/${user.uid}`, idToken).catch(() => {});
  await deleteUser(user);
}

/**
 * Deletes the account and all that the cloud keeps of it. Nothing has changed when there is no network,
 * or when the fresh login that the cloud wants for this is called off or fails.
 */
export async function deleteBackupAccount(): Promise<void> {
  const user = auth.currentUser;
  if (!user) return;
  // Without a network this fails, before anyone is asked for anything.
  await settledWithin(CLOUD_LIMIT_MS, user.getIdToken(true));
  await reauthenticateWithCredential(user, credentialOf(await chooseAccount()));

  const { cloudBackupEnabled, setCloudBackupEnabled } = useAppStore.getState();
  setCloudBackupEnabled(false);
  // A write that is on its way now would bring back what is being deleted.
  goOffline(db);
  try {
    await deleteEverything(user);
  } catch (error) {
    setCloudBackupEnabled(cloudBackupEnabled);
    throw error;
  } finally {
    // By now it belongs to nobody, and what it still has to write is refused.
    goOnline(db);
  }
  await forgetWakeToken();
  await leaveGoogle();
}
