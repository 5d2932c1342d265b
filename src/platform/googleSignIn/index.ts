/*
 * Signs in and out with Google's native library, which is configured on first use. Builds with the
 * local cloud branch off before that: they choose from sample people, know no earlier account and
 * have nothing to sign out of.
 */
import { GoogleSignin } from "@react-native-google-signin/google-signin";
import { GOOGLE_WEB_CLIENT_ID, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { chooseSamplePerson } from "./samplePeople";
import type { GoogleSignIn } from "./types";

let isConfigured = false;

function ensureGoogleConfigured(): void {
  // Has to run before any other call to the library that depends on the client ID, so each
  // function below starts with it.
  if (!isConfigured) GoogleSignin.configure({ webClientId: GOOGLE_WEB_CLIENT_ID });
  isConfigured = true;
}

export const chooseGoogleAccount: GoogleSignIn["chooseGoogleAccount"] = async (askForPerson) => {
  if (IS_CLOUD_SAMPLE) return chooseSamplePerson(askForPerson);
  ensureGoogleConfigured();
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
  const result = await GoogleSignin.signIn();
  if (result.type === "cancelled") return null;
  const { user, idToken } = result.data;
  return { name: user.name, photo: user.photo, idToken };
};

export const knownGoogleAccount: GoogleSignIn["knownGoogleAccount"] = async () => {
  if (IS_CLOUD_SAMPLE) return null;
  ensureGoogleConfigured();
  const known = GoogleSignin.getCurrentUser();
  // An account without a name isn't enough; the silent sign-in then gets a chance to supply one.
  if (known?.user.name) return known.user;
  const silent = await GoogleSignin.signInSilently();
  return silent.type === "success" ? silent.data.user : null;
};

export const signOutOfGoogle: GoogleSignIn["signOutOfGoogle"] = async () => {
  if (IS_CLOUD_SAMPLE) return;
  ensureGoogleConfigured();
  await GoogleSignin.signOut();
};
