import { initializeApp } from "firebase/app";
import { connectAuthEmulator, initializeAuth } from "firebase/auth";
import { cloudProjectConfig, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { signInPersistence } from "@/platform/signInPersistence";

/*
 * The cloud client is large, and few users need it. Modules that import this file must be loaded on first
 * use, not at the start of the app.
 */

export const app = initializeApp(cloudProjectConfig);

/** Restores the stored sign-in; `auth.authStateReady()` resolves when that is done. */
export const auth = initializeAuth(app, { persistence: signInPersistence });
if (IS_CLOUD_SAMPLE) {
  connectAuthEmulator(auth, cloudProjectConfig.databaseURL, { disableWarnings: true });
}
