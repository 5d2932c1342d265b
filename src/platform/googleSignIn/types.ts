export interface GoogleAccount {
  name: string | null;
  /** Picture URL. */
  photo: string | null;
  /** Google's ID token, for signing in to the cloud. */
  idToken: string | null;
}

/** Sample account of the local cloud. */
export interface SamplePerson {
  sub: string;
  name: string;
  email: string;
}

/** Shows a picker for sample accounts, which the system's picker lacks; null if cancelled. */
export type AskForPerson = (people: readonly SamplePerson[]) => Promise<SamplePerson | null>;

export interface GoogleSignIn {
  /** Null if cancelled. */
  chooseGoogleAccount(askForPerson: AskForPerson): Promise<GoogleAccount | null>;
  /** Account of an earlier sign-in, read without a dialog; null if unknown. */
  knownGoogleAccount(): Promise<Omit<GoogleAccount, "idToken"> | null>;
  /** The next sign-in asks for the account again. */
  signOutOfGoogle(): Promise<void>;
}
