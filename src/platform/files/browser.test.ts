/*
 * Runs the browser's file store on an in-memory database that refuses blobs, and reads the results
 * back through their display URIs.
 */
import { expect, test, vi } from "vitest";
import { files } from "./index.web";

/**
 * Hoisted because vitest moves `vi.mock` above the imports, where an ordinary constant wouldn't
 * exist yet.
 */
const stored = vi.hoisted(() => new Map<string, unknown>());
/** A database like that of Safari's private windows. */
vi.mock("idb-keyval", () => ({
  createStore: () => {},
  get: async (uri: string) => stored.get(uri),
  async set(uri: string, file: unknown) {
    if (file instanceof Blob) throw new Error("BlobURLs are not yet supported");
    stored.set(uri, structuredClone(file));
  },
}));

test("photos can be shown and copied, also those that earlier versions stored as blobs", async () => {
  const [early, picked, copy] = ["early", "picked", "copy"].map((name) => files.folderUri(name));
  // Put straight into the map, since the mocked `set` would throw for a blob.
  stored.set(early!, new Blob(["<svg/>"], { type: "image/svg+xml" }));
  await files.copy("data:image/svg+xml,<svg/>", picked!);
  await files.copy(early!, copy!);
  for (const uri of [early, picked, copy]) {
    const shown = await fetch((await files.toDisplayUri(uri!))!);
    expect([shown.headers.get("content-type"), await shown.text()]).toEqual([
      "image/svg+xml",
      "<svg/>",
    ]);
  }
});
