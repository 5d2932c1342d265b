import { afterEach, expect, test, vi } from "vitest";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.resetModules();
});

test.each([
  ["a write that is aborted", true],
  ["a database that can't be opened", false],
])("%s: the offline copy of the app's files is deleted: %s", async (_, canOpen) => {
  const transaction = { error: new Error("UnknownError"), onabort: () => {} };
  const store = { transaction, put: () => setTimeout(() => transaction.onabort()) };
  const database = { transaction: () => ({ objectStore: () => store }) };
  const deleted: string[] = [];
  vi.stubGlobal("BroadcastChannel", undefined);
  vi.stubGlobal("indexedDB", {
    open() {
      const request = { result: database, error: new Error("Lost"), onsuccess() {}, onerror() {} };
      setTimeout(() => (canOpen ? request.onsuccess() : request.onerror()));
      return request;
    },
  });
  vi.stubGlobal("caches", {
    keys: async () => ["files"],
    open: async () => ({ keys: async () => [] }),
    delete: async (name: string) => deleted.push(name),
  });
  const { storage } = await import("./index.web");
  await expect(storage.write({ put: [["pin", "Hut"]] })).rejects.toThrow();
  expect(deleted).toEqual(canOpen ? ["files"] : []);
});
