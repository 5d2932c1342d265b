/*
 * Implements the document files on phones with Expo's file system, where a file's own URI can be
 * displayed as it is.
 */
import { Directory, File, Paths } from "expo-file-system";
import type { DocumentFiles } from "./types";

export const files: DocumentFiles = {
  // Ends in one slash whether or not the directory's URI already has one.
  folderUri: (name) => `${new Directory(Paths.document, name).uri.replace(/\/$/, "")}/`,
  async makeFolder(folderUri) {
    new Directory(folderUri).create({ intermediates: true, idempotent: true });
  },
  async copy(fromUri, toUri) {
    await new File(fromUri).copy(new File(toUri));
  },
  async remove(uri) {
    const file = new File(uri);
    if (file.exists) file.delete();
  },
  exists: async (uri) => new File(uri).exists,
  toDisplayUri: async (uri) => uri,
};
