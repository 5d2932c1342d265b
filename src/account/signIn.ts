import { GoogleAuthProvider, signInWithCredential, type User } from "firebase/auth";
import { chooseGoogleAccount } from "@/platform/googleSignIn";
import type { GoogleAccount } from "@/platform/googleSignIn/types";
import { useAppStore } from "@/store/appStore";
import { askForPerson } from "./accountChoice";
import { auth } from "./cloud";
import { reasonOf } from "@/lib/reasonOf";

/** The user closed the account chooser: no message is needed. */
export class SignInCancelledError extends Error {
  override readonly name = "SignInCancelledError";
  constructor() {
    super("Sign-in cancelled");
  }
}

export async function chooseAccount(): Promise<GoogleAccount> {
  const account = await chooseGoogleAccount(askForPerson);
  if (!account) throw new SignInCancelledError();
  return account;
}

export function credentialOf({ idToken }: GoogleAccount) {
  if (!idToken) throw new Error("Google sign-in returned no ID token");
  return GoogleAuthProvider.credential(idToken);
}

/** Opens the account chooser and signs in with the chosen account. */
export async function signInForBackup(): Promise<User> {
  const account = await chooseAccount();
  const { name, photo } = account;
  if (name) useAppStore.getState().setBackupProfile({ name, photo });
  return (await signInWithCredential(auth, credentialOf(account))).user;
}

/** Returns whether a user is signed in, after asking for a sign-in if none was. Never fails. */
export async function ensureBackupSignIn(): Promise<boolean> {
  await auth.authStateReady();
  if (auth.currentUser) return true;
  try {
    await signInForBackup();
  } catch (error) {
    if (!(error instanceof SignInCancelledError)) {
      console.warn("[auth] ensureBackupSignIn failed:", reasonOf(error));
    }
  }
  return auth.currentUser !== null;
}
