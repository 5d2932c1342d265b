import type { Json } from "@/store/readField";

/** The signed-in person's backup document. Every operation rejects when it fails. */
export interface Cloud {
  /** Null where there is nothing. */
  read(member?: "meta"): Promise<unknown>;
  /** Changes what is named, by its path in the document, and leaves the rest. */
  merge(update: Json): Promise<void>;
  /** Rejects when the account is gone, though a key to its data may still be good for an hour. */
  confirmAccount(): Promise<void>;
}
