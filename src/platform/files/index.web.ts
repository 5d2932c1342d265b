import { createStore, del, get, promisifyRequest, set } from "idb-keyval";
import type { DocumentFiles } from "./types";

/** URI prefix of stored files. Browsers have no documents folder, so files are kept as blobs. */
const ROOT = "pellmora-documents:///";

const blobs = createStore("pellmora-files", "blobs");

/** Object URLs by file URI, one per file: each keeps its blob in memory until it is revoked. */
const shown = new Map<string, Promise<string | null>>();

async function readSource(uri: string): Promise<Blob> {
  if (uri.startsWith(ROOT)) {
    const blob = await get<Blob>(uri, blobs);
    if (!blob) throw new Error("The file to copy is not there");
    return blob;
  }
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`The file to copy answered ${response.status}`);
  return response.blob();
}

async function showBlob(uri: string): Promise<string | null> {
  const blob = await get<Blob>(uri, blobs);
  return blob ? URL.createObjectURL(blob) : null;
}

export const files: DocumentFiles = {
  folderUri: (name) => `${ROOT}${name}/`,
  makeFolder: () => Promise.resolve(),
  async copy(fromUri, toUri) {
    await set(toUri, await readSource(fromUri), blobs);
  },
  async remove(uri) {
    await del(uri, blobs);
    const url = await shown.get(uri)?.catch(() => null);
    if (url) URL.revokeObjectURL(url);
    shown.delete(uri);
  },
  async exists(uri) {
    return (await blobs("readonly", (store) => promisifyRequest(store.count(uri)))) > 0;
  },
  toDisplayUri(uri) {
    if (!uri.startsWith(ROOT)) return Promise.resolve(uri);
    const known = shown.get(uri);
    if (known) return known;
    const url = showBlob(uri);
    shown.set(uri, url);
    url.then((found) => found ?? shown.delete(uri)).catch(() => shown.delete(uri));
    return url;
  },
};
