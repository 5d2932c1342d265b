import {
  GoogleAuthProvider,
  type OAuthCredential,
  signInWithCredential,
  type User,
} from "firebase/auth";
import { auth } from "@/cloud/client";
import { restoredRallyUser } from "@/cloud/credential";
import { reasonOf } from "@/lib/reasonOf";
import { chooseGoogleAccount } from "@/platform/googleSignIn";
import { useAppStore } from "@/store/appStore";
import { askForPerson } from "./accountChoice";

/** The user has closed the account chooser. Callers show no message. */
export class SignInCancelledError extends Error {
  override readonly name = "SignInCancelledError";
  constructor() {
    super("Sign-in cancelled");
  }
}

/** Opens the account chooser. */
async function getGoogleCredential(): Promise<OAuthCredential> {
  const account = await chooseGoogleAccount(askForPerson);
  if (!account) throw new SignInCancelledError();
  const { name, photo, idToken } = account;
  // A signed-in user only confirms their account, and may have chosen a wrong one.
  if (name && !auth.currentUser) useAppStore.getState().setBackupProfile({ name, photo });
  if (!idToken) throw new Error("Google sign-in returned no ID token");
  return GoogleAuthProvider.credential(idToken);
}

/** The provider makes no difference: there is only Google. */
export const getCredential = (_provider: string) => getGoogleCredential();

/** Signs in with the account that the user chooses. */
export async function signInForBackup(provider: string): Promise<User> {
  return (await signInWithCredential(auth, await getCredential(provider))).user;
}

/** Asks for a sign-in if nobody is signed in. Returns false if the user cancels; rejects if it fails. */
export async function signInIfNeeded(): Promise<boolean> {
  if (await restoredRallyUser()) return true;
  try {
    await signInForBackup("google");
    return true;
  } catch (error) {
    if (error instanceof SignInCancelledError) return false;
    throw error;
  }
}

/**
 * Like `signInIfNeeded`, but returns false if the sign-in fails. Waits until the sign-in client has checked
 * the stored sign-in, since the account may have been deleted on another device.
 */
export const ensureBackupSignIn = (): Promise<boolean> =>
  auth
    .authStateReady()
    .then(signInIfNeeded)
    .catch((error: unknown) => {
      console.warn("[auth] ensureBackupSignIn failed:", reasonOf(error));
      return false;
    });
