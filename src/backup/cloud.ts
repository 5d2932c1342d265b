import type { Stamps } from "./readBackup";

/** The signed-in person's document in the cloud. Every operation rejects when it fails. */
export interface Cloud {
  /** Who has written the document, and when; null when there is none. */
  readStamps(): Promise<Stamps | null>;
  read(): Promise<unknown>;
  /** Changes what is named, by its path in the document, and leaves the rest. */
  merge(members: readonly string[]): Promise<void>;
  /** Rejects when the account is gone, though a key to its data may still be good for an hour. */
  confirmAccount(): Promise<void>;
}
