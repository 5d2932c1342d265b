/*
 * Tests how the browser storage copes with a failing IndexedDB, using hand-made globals in place
 * of the browser's. A fake database aborts each write or refuses to open, and the tests then check
 * whether the write rejects, the cached files are deleted or the page reloads. The storage is
 * imported inside each test, after the globals are stubbed.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

// Node has a BroadcastChannel of its own, which would otherwise be used here.
beforeEach(() => void vi.stubGlobal("BroadcastChannel", undefined));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // The next import then starts with fresh module state, without the previous test's database.
  vi.resetModules();
});

const deleted: string[] = [];

/** A browser whose writes are aborted with this error, or that can't even open its database. */
async function openStorage(error: Error, canOpen = true) {
  const transaction = { error, onabort: () => {} };
  // Aborts in a later task and looks up `onabort` only then, so a handler set after `put()` is
  // still called.
  const store = { transaction, put: () => setTimeout(() => transaction.onabort()) };
  const database = { transaction: () => ({ objectStore: () => store }) };
  deleted.length = 0;
  vi.stubGlobal("indexedDB", {
    open() {
      const request = { result: database, error, onsuccess() {}, onerror() {} };
      setTimeout(() => (canOpen ? request.onsuccess() : request.onerror()));
      return request;
    },
  });
  vi.stubGlobal("caches", {
    keys: async () => ["files"],
    open: async () => ({ keys: async () => [] }),
    delete: async (name: string) => deleted.push(name),
  });
  return (await import("./index.web")).storage;
}

test.each([
  ["a write that is aborted", true],
  ["a database that can't be opened", false],
])("%s: the offline copy of the app's files is deleted: %s", async (_, canOpen) => {
  const storage = await openStorage(new Error("UnknownError"), canOpen);
  await expect(storage.write({ put: [["pin", "Hut"]] })).rejects.toThrow();
  // Only the aborted write clears the cache; a database that can't be opened leaves it alone.
  expect(deleted).toEqual(canOpen ? ["files"] : []);
});

const PROCESS_LOST = new Error(
  "Connection to Indexed Database server lost. Refresh the page to try again",
);

test.each([
  ["was open, and the changes are kept", true, true, 1],
  ["was open, but the changes can't be kept", true, false, 0],
  ["never was open", false, true, 0],
])("a storage whose process has ended and that %s", async (_, canOpen, canKeep, reloads) => {
  const reload = vi.fn();
  vi.stubGlobal("location", { reload });
  vi.stubGlobal("window", new EventTarget());
  const storage = await openStorage(PROCESS_LOST, canOpen);
  const keep = vi.fn(() => canKeep);
  (await import("@/platform/reload")).onReload(keep);
  const failed = vi.fn();
  vi.useFakeTimers();
  // The second write shows that a lost process causes one reload, not one for each write.
  for (let tries = 0; tries < 2; tries++) {
    storage.write({ put: [["pin", "Hut"]] }).catch(failed);
    await vi.runAllTimersAsync();
  }
  // With a reload, neither write rejects: [1, 0]. Without one, both do: [0, 2].
  expect([reload.mock.calls.length, failed.mock.calls.length]).toEqual([reloads, 2 - 2 * reloads]);
  expect(deleted).toEqual([]);
  // The page still runs for a moment after `reload()`: later changes are kept, too.
  keep.mockClear();
  window.dispatchEvent(new Event("pagehide"));
  expect(keep).toHaveBeenCalledTimes(reloads);
});

test("the page reloads although a write that was under way never ends", async () => {
  const reload = vi.fn();
  vi.stubGlobal("location", { reload });
  vi.stubGlobal("window", new EventTarget());
  const database = { transaction: () => ({ objectStore: () => ({ transaction: {}, put() {} }) }) };
  const opening = { result: database, error: PROCESS_LOST, onsuccess() {}, onerror() {} };
  vi.stubGlobal("indexedDB", { open: () => opening });
  const { storage } = await import("./index.web");
  void storage.write({ put: [["pin", "Hut"]] });
  opening.onsuccess();
  // The connection closes while the write is pending, as this `put()` never completes or aborts
  // its transaction.
  (database as unknown as IDBDatabase).onclose!(new Event("close"));
  opening.onerror();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
});

test("without cookies, Firefox allows no channel to other windows", async () => {
  // Not an arrow function: `new` would throw a TypeError on one before reaching this error.
  vi.stubGlobal("BroadcastChannel", function () {
    throw new Error("SecurityError");
  });
  const storage = await openStorage(new Error("SecurityError"), false);
  expect(() => storage.tellOthers("news")).not.toThrow();
});
