export interface PickedDocument {
  /** With its extension. */
  name: string;
  /** Null where the device doesn't tell. */
  sizeBytes: number | null;
  /** As UTF-8, which nearly all files are. */
  readText: () => Promise<string>;
  /** For the others. */
  readBytes: () => Promise<Uint8Array>;
}

export interface Documents {
  /** Lets the user choose one file of any kind; null when they choose none. */
  pickDocument: () => Promise<PickedDocument | null>;
  /** Puts a text where the user wants it; false when they choose no place. */
  saveDocument: (name: string, text: string) => Promise<boolean>;
}
