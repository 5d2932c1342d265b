import { createStore, del, get, promisifyRequest, set } from "idb-keyval";
import type { DocumentFiles } from "./types";

/** URI prefix of stored files. Browsers have no documents folder, so files are kept in a database. */
const ROOT = "pellmora-documents:///";

const database = createStore("pellmora-files", "blobs");

/** Safari's private windows can't store blobs. */
interface StoredFile {
  bytes: ArrayBuffer;
  type: string;
}

async function readStored(uri: string): Promise<Blob | undefined> {
  // Earlier versions stored blobs.
  const file = await get<StoredFile | Blob>(uri, database);
  return !file || file instanceof Blob ? file : new Blob([file.bytes], { type: file.type });
}

/** Object URLs by file URI, one per file: each keeps its blob in memory until it is revoked. */
const shown = new Map<string, Promise<string | null>>();

async function readSource(uri: string): Promise<Blob> {
  if (uri.startsWith(ROOT)) {
    const blob = await readStored(uri);
    if (!blob) throw new Error("The file to copy is not there");
    return blob;
  }
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`The file to copy answered ${response.status}`);
  return response.blob();
}

async function showStored(uri: string): Promise<string | null> {
  const blob = await readStored(uri);
  return blob ? URL.createObjectURL(blob) : null;
}

export const files: DocumentFiles = {
  folderUri: (name) => `${ROOT}${name}/`,
  makeFolder: () => Promise.resolve(),
  async copy(fromUri, toUri) {
    const blob = await readSource(fromUri);
    const file: StoredFile = { bytes: await blob.arrayBuffer(), type: blob.type };
    await set(toUri, file, database);
  },
  async remove(uri) {
    await del(uri, database);
    const url = await shown.get(uri)?.catch(() => null);
    if (url) URL.revokeObjectURL(url);
    shown.delete(uri);
  },
  async exists(uri) {
    return (await database("readonly", (store) => promisifyRequest(store.count(uri)))) > 0;
  },
  toDisplayUri(uri) {
    if (!uri.startsWith(ROOT)) return Promise.resolve(uri);
    const known = shown.get(uri);
    if (known) return known;
    const url = showStored(uri);
    shown.set(uri, url);
    url.then((found) => found ?? shown.delete(uri)).catch(() => shown.delete(uri));
    return url;
  },
};
