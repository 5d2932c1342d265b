import { initializeApp } from "firebase/app";
import { connectAuthEmulator, initializeAuth } from "firebase/auth";
import { forceWebSockets, getDatabase } from "firebase/database";
import { cloudProjectConfig, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { signInPersistence } from "@/platform/signInPersistence";

/*
 * The cloud's client is as large as a tenth of the app. Whatever imports this file, and that is all
 * that needs the signed-in user, is itself loaded on first use: with its screen, or as work that a
 * setting switches on.
 */
if (IS_CLOUD_SAMPLE) forceWebSockets();

export const app = initializeApp(cloudProjectConfig);

/** Restores the sign-in of last time; `auth.authStateReady()` tells when that is done. */
export const auth = initializeAuth(app, { persistence: signInPersistence });
if (IS_CLOUD_SAMPLE) {
  connectAuthEmulator(auth, cloudProjectConfig.databaseURL, { disableWarnings: true });
}

export const db = getDatabase(app);
