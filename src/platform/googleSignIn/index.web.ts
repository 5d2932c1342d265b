/*
 * Browsers choose from the sample people; no account is remembered, so signing out does nothing.
 */
import { chooseSamplePerson } from "./samplePeople";
import type { GoogleSignIn } from "./types";

export const chooseGoogleAccount: GoogleSignIn["chooseGoogleAccount"] = chooseSamplePerson;
export const signOutOfGoogle: GoogleSignIn["signOutOfGoogle"] = async () => {};
export const knownGoogleAccount: GoogleSignIn["knownGoogleAccount"] = async () => null;
