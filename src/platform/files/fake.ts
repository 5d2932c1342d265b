/*
 * Stands in for the file system by remembering only which URIs exist. Tests prepare and inspect
 * `existing`, and set `trouble` to make operations reject.
 */
import type { DocumentFiles } from "./types";

export const existing = new Set<string>();
/** If set, file operations fail with this error. */
export const trouble: { error: Error | null } = { error: null };

function check(): void {
  if (trouble.error) throw trouble.error;
}

export const files: DocumentFiles = {
  folderUri: (name) => `file:///documents/${name}/`,
  async makeFolder() {
    check();
  },
  async copy(_from, toUri) {
    check();
    // The source isn't checked, so copying from an unknown URI succeeds.
    existing.add(toUri);
  },
  async remove(uri) {
    check();
    existing.delete(uri);
  },
  async exists(uri) {
    check();
    return existing.has(uri);
  },
  toDisplayUri: async (uri) => uri,
};
