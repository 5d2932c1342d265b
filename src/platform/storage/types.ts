/** All keys from the first to the last, both included. */
export type KeyRange = readonly [first: string, last: string];
export type Entry = [key: string, text: string];

export interface Batch {
  /** The batch counts only if nothing lies in this range … */
  free?: KeyRange;
  /** … only if there is something under this key … */
  after?: string;
  /** … and only if none of these keys is taken. Other than the two above this takes no time of its own. */
  add?: readonly Entry[];
  /** Removed before anything is put. */
  remove?: readonly KeyRange[];
  put?: readonly Entry[];
}

/** For whoever keeps one text or two. */
export interface SingleTexts {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
}

/**
 * Texts by key, kept on the device; one text can reach tens of megabytes. Every operation rejects
 * when it fails: only a resolved empty answer means that there is nothing.
 */
export interface TextStorage extends SingleTexts {
  /** What the ranges hold at one moment, in the order of the keys. */
  read(ranges: readonly KeyRange[]): Promise<Entry[]>;
  /** Takes effect as a whole or, resolving false, not at all because a condition isn't met. */
  write(batch: Batch): Promise<boolean>;
  /** Tells the app's other windows something. Phones have none. */
  tellOthers(news: unknown): void;
  /** The news is null when the browser has closed the storage, and may have deleted what it held. */
  onNews(listener: (news: unknown) => void): () => void;
}

/**
 * Short texts that are kept before the call returns: a browser ends a closed page at once, and with
 * it any write that has just begun. Phones let an app finish, and keep none.
 */
export interface LastWords {
  /** Of all pages, by name. */
  all(): Entry[];
  /** False when they can't be kept; the page's earlier ones stay then. */
  leave(name: string, words: string): boolean;
  forget(name: string): void;
}
