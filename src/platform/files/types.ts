/**
 * Files in the app's documents folder, by URI. Operations reject on failure; for `remove`, `exists`
 * and `toDisplayUri` a missing file is not a failure.
 */
export interface DocumentFiles {
  /** URI of a folder inside the documents folder, ending in "/". */
  folderUri: (name: string) => string;
  /** Creates the folder and its parents if they don't exist. */
  makeFolder: (folderUri: string) => Promise<void>;
  copy: (fromUri: string, toUri: string) => Promise<void>;
  /** Deletes the file; resolves if it doesn't exist. */
  remove: (uri: string) => Promise<void>;
  exists: (uri: string) => Promise<boolean>;
  /** URI that an image view can display; null if the file doesn't exist. */
  toDisplayUri: (uri: string) => Promise<string | null>;
}
