import { initializeApp } from "firebase/app";
import { connectAuthEmulator, initializeAuth } from "firebase/auth";
import { cloudProjectConfig, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { signInPersistence } from "@/platform/signInPersistence";

/*
 * The cloud's client is large, and few users need it. Modules that import this file must be loaded on
 * first use, never with the app.
 */

/** Restores the stored sign-in; `auth.authStateReady()` resolves when that is done. */
export const auth = initializeAuth(initializeApp(cloudProjectConfig), {
  persistence: signInPersistence,
});
if (IS_CLOUD_SAMPLE) {
  connectAuthEmulator(auth, cloudProjectConfig.databaseURL, { disableWarnings: true });
}
