/** All keys from the first to the last, both included. */
export type KeyRange = readonly [first: string, last: string];
export type Entry = [key: string, text: string];

export interface Batch {
  /** The batch takes effect only if none of these keys is taken. */
  add?: readonly Entry[];
  /** A key that should be there. */
  after?: string;
  /** Removed before anything is added or put. */
  remove?: readonly KeyRange[];
  put?: readonly Entry[];
}

/**
 * "taken": a key of `add` was taken, and nothing has taken effect. "alone": the batch has taken effect,
 * but `after` is missing. The storage must have been deleted since that was written.
 */
export type WriteResult = "written" | "taken" | "alone";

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
  /** Takes effect as a whole or not at all. */
  write(batch: Batch): Promise<WriteResult>;
  /** Tells the app's other windows something. Phones have none. */
  tellOthers(news: unknown): void;
  /** The news is null when the browser has closed the storage, and may have deleted what it held. */
  onNews(listener: (news: unknown) => void): () => void;
}

/**
 * Changes that pages of earlier builds left when they were closed, by the name of the page. They are
 * removed from where they lay. Phones have none.
 */
export type TakeLastWords = () => Entry[];
