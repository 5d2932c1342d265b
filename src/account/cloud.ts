import { initializeApp } from "firebase/app";
import { connectAuthEmulator, initializeAuth } from "firebase/auth";
import { cloudProjectConfig, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { signInPersistence } from "@/platform/signInPersistence";

/*
 * The cloud's client is large, and few need it. Whatever imports this file, and that is all
 * that needs the signed-in user, is itself loaded on first use: with its screen, or as work that a
 * setting switches on.
 */

/** Restores the sign-in of last time; `auth.authStateReady()` tells when that is done. */
export const auth = initializeAuth(initializeApp(cloudProjectConfig), {
  persistence: signInPersistence,
});
if (IS_CLOUD_SAMPLE) {
  connectAuthEmulator(auth, cloudProjectConfig.databaseURL, { disableWarnings: true });
}
