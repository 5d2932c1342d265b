/**
 * Texts that grow line by line, each a file of its own. Whatever is asked of them happens in the
 * order in which it was asked, and rejects when it fails.
 */
export interface LogFiles {
  /** Says in a log what wrote it. */
  platform: "android" | "browser";
  /** False when there is a file of this name already, which then stays as it is. */
  create: (name: string, text: string) => Promise<boolean>;
  /** Also what is added while the page goes will be there. */
  append: (name: string, text: string) => Promise<void>;
  names: () => Promise<string[]>;
  read: (name: string) => Promise<string>;
  /** Also when it is already gone. */
  remove: (name: string) => Promise<void>;
  /** Where somebody finds the file. */
  uri: (name: string) => string;
}
