import { pickFile } from "@/platform/pickFile";
import type { Documents } from "./types";

export type * from "./types";

/** How long the object URL stays valid: the browser starts to read it only after the click. */
const DOWNLOAD_BEGINS_MS = 10_000;

export const pickDocument: Documents["pickDocument"] = async () => {
  const file = await pickFile();
  return (
    file && {
      name: file.name,
      sizeBytes: file.size,
      readText: () => file.text(),
      readBytes: async () => new Uint8Array(await file.arrayBuffer()),
    }
  );
};

/** Downloads the file. The browser saves it in its download folder or asks where to save it. */
export const saveDocument: Documents["saveDocument"] = async (name, text) => {
  const url = URL.createObjectURL(new Blob([text], { type: "application/octet-stream" }));
  const link = document.createElement("a");
  link.href = url;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(url), DOWNLOAD_BEGINS_MS);
  return true;
};
