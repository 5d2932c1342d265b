import { storage } from "@/platform/storage";
import type { KeyRange } from "@/platform/storage/types";
import type { LogFiles } from "./types";

/** Key prefix of the log files. Each is stored in numbered pieces, since texts can't grow. */
const LOGS = "pellmora-gps-logs/";
const LAST = "\uffff";

const pieceKey = (name: string, number: number) =>
  `${LOGS}${name}/${String(number).padStart(9, "0")}`;
const piecesOf = (name: string): KeyRange => [`${LOGS}${name}/`, `${LOGS}${name}/${LAST}`];

/** Number of the last appended piece. Only the page that has created a file appends to it. */
let lastNumber = 0;

export const logFiles: LogFiles = {
  platform: "browser",
  create: async (name, text) =>
    (await storage.write({ add: [[pieceKey(name, 0), text]] })) === "written",
  append: (name, text) => storage.setItem(pieceKey(name, ++lastNumber), text),
  async names() {
    const pieces = await storage.read([[LOGS, LOGS + LAST]]);
    return [...new Set(pieces.map(([key]) => key.split("/")[1]!))];
  },
  async read(name) {
    const pieces = await storage.read([piecesOf(name)]);
    if (pieces.length === 0) throw new Error(`There is no log ${name}`);
    return pieces.map(([, text]) => text).join("");
  },
  remove: async (name) => void (await storage.write({ remove: [piecesOf(name)] })),
  uri: (name) => `pellmora-documents:///gps-logs/${name}`,
};
