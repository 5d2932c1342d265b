export interface GoogleAccount {
  name: string | null;
  /** The address of a picture. */
  photo: string | null;
  /** Google's word for who it is, which the cloud takes. */
  idToken: string | null;
}

/** An account that the local cloud has made up. */
export interface SamplePerson {
  sub: string;
  name: string;
  email: string;
}

/** Lets one choose among made-up people, whom no system's chooser knows; null when called off. */
export type AskForPerson = (people: readonly SamplePerson[]) => Promise<SamplePerson | null>;

export interface GoogleSignIn {
  /** Null when called off. */
  chooseGoogleAccount(askForPerson: AskForPerson): Promise<GoogleAccount | null>;
  /** Whom the phone knows from an earlier sign-in, without asking anyone; null when it can't tell. */
  knownGoogleAccount(): Promise<Omit<GoogleAccount, "idToken"> | null>;
  /** The next sign-in asks for the account again. */
  signOutOfGoogle(): Promise<void>;
}
