import { GoogleSignin } from "@react-native-google-signin/google-signin";
import { GOOGLE_WEB_CLIENT_ID, IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { chooseSamplePerson } from "./samplePeople";
import type { GoogleSignIn } from "./types";

let isConfigured = false;

function ensureGoogleConfigured(): void {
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

export const signOutOfGoogle: GoogleSignIn["signOutOfGoogle"] = async () => {
  if (IS_CLOUD_SAMPLE) return;
  ensureGoogleConfigured();
  await GoogleSignin.signOut();
};
