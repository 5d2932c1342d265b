/**
 * Texts by key, kept on the device; one text can reach tens of megabytes. Writes to a key take
 * effect in the order in which they were issued. Every operation rejects when it fails: only a
 * resolved null means that there is no text.
 */
export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  /**
   * Writes only over what this window knows: false, and nothing written, when another window of the
   * app has written the key since this one last read or wrote it. Phones have no second window.
   */
  replaceItem(key: string, value: string): Promise<boolean>;
  /** Tells when another window has replaced a key. */
  onChangedElsewhere(listener: (key: string) => void): () => void;
}

/**
 * One short text that is kept before the call returns: a browser ends a closed page at once, and
 * with it any write that has just begun. Phones let an app finish, and keep none.
 */
export interface LastWords {
  read(): string | null;
  /** False when they can't be kept; the earlier ones stay then. */
  leave(words: string): boolean;
  /** Unless others have been left since. */
  forget(words: string): void;
}
