/*
 * Keeps the logs as files in one folder of the app's document directory. Operations on the files
 * share one queue, so that an append called right after a create finds the file; only `uri`
 * answers at once.
 */
import { Directory, File, Paths } from "expo-file-system";
import { createSerialQueue } from "@/lib/serialQueue";
import type { LogFiles } from "./types";

const folder = () => new Directory(Paths.document, "gps-logs");
const fileOf = (name: string) => new File(folder(), name);

/** Runs file operations one at a time: the phone would run them concurrently, in any order. */
const inTurn = createSerialQueue();

export const logFiles: LogFiles = {
  platform: "android",
  create: (name, text) =>
    inTurn(async () => {
      folder().create({ intermediates: true, idempotent: true });
      const file = fileOf(name);
      // The check and the write are one turn of the queue, so a second create of this name can't
      // slip between them.
      if (file.exists) return false;
      await file.write(text);
      return true;
    }),
  append: (name, text) => inTurn(() => fileOf(name).write(text, { append: true })),
  names: () =>
    inTurn(() => {
      if (!folder().exists) return [];
      return folder()
        .list()
        .flatMap((entry) => (entry instanceof File ? [entry.name] : []));
    }),
  read: (name) => inTurn(() => fileOf(name).text()),
  remove: (name) =>
    inTurn(() => {
      const file = fileOf(name);
      if (file.exists) file.delete();
    }),
  uri: (name) => fileOf(name).uri,
};
