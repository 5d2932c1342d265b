/**
 * Files in the app's documents folder, by URI. Every operation rejects when it fails; "not there"
 * is an answer, never a failure.
 */
export interface DocumentFiles {
  /** URI of a folder inside the documents folder, ending in "/". */
  folderUri: (name: string) => string;
  /** Makes the folder, and those above it, unless it exists. */
  makeFolder: (folderUri: string) => Promise<void>;
  copy: (fromUri: string, toUri: string) => Promise<void>;
  /** Also when the file is already gone. */
  remove: (uri: string) => Promise<void>;
  exists: (uri: string) => Promise<boolean>;
  /** Something that an image view can show; null when there is no such file. */
  toDisplayUri: (uri: string) => Promise<string | null>;
}
