/** All keys from the first to the last, inclusive. */
export type KeyRange = readonly [first: string, last: string];
export type Entry = [key: string, text: string];

export interface Batch {
  /** New entries. If one of their keys exists, the whole batch has no effect. */
  add?: readonly Entry[];
  /** Key that should exist; if it doesn't, the result is "alone". */
  after?: string;
  /** Deleted before anything is written. */
  remove?: readonly KeyRange[];
  put?: readonly Entry[];
}

/**
 * "taken": a key of `add` exists already, and nothing was written. "alone": the batch was written,
 * but the key `after` is missing, so the storage must have been deleted in the meantime.
 */
export type WriteResult = "written" | "taken" | "alone";

/** Reads and writes single texts. */
export interface SingleTexts {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
}

/**
 * Persistent texts by key; one text can reach tens of megabytes. Every operation rejects on
 * failure: an empty result always means that nothing is stored.
 */
export interface TextStorage extends SingleTexts {
  /** Reads all ranges in one transaction, each sorted by key. */
  read(ranges: readonly KeyRange[]): Promise<Entry[]>;
  /** Writes the batch atomically. */
  write(batch: Batch): Promise<WriteResult>;
  /**
   * Requests that the system doesn't delete the texts when space runs low. Some browsers ask the user.
   * Phones never delete them.
   */
  protect(): void;
  /** Sends a message to the app's other windows. Phones have none. */
  tellOthers(news: unknown): void;
  /**
   * Receives messages from other windows; null if the browser has closed the storage and may have
   * deleted its content.
   */
  onNews(listener: (news: unknown) => void): () => void;
}
