export interface PickedDocument {
  /** With its extension. */
  name: string;
  /** Null if unknown. */
  sizeBytes: number | null;
  /** Decodes the file as UTF-8. */
  readText: () => Promise<string>;
  /** Raw content, for files in other encodings. */
  readBytes: () => Promise<Uint8Array>;
}

export interface Documents {
  /** Lets the user choose one file of any kind; null when they choose none. */
  pickDocument: () => Promise<PickedDocument | null>;
  /** Saves a text as a file where the user chooses; false if they cancel. */
  saveDocument: (name: string, text: string) => Promise<boolean>;
}
