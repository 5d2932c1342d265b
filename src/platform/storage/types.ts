/**
 * Texts by key, kept on the device; one text can reach tens of megabytes. Writes to a key take
 * effect in the order in which they were issued. Every operation rejects when it fails: only a
 * resolved null means that there is no text.
 */
export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  /** Tells when another window of the app has written a key; phones have no second window. */
  onChangedElsewhere(listener: (key: string) => void): () => void;
}
