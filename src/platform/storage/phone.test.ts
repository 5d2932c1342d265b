/*
 * Runs the phone's storage on an in-memory SQLite database, through a small replacement for
 * `expo-sqlite`. Each test gets a new `file` and a newly loaded storage module. `file` outlives
 * the connections, so the tests can prepare its content directly and still read it after a failed
 * operation made the storage reconnect.
 */
import { DatabaseSync, type SQLInputValue } from "node:sqlite";
import { beforeEach, expect, test, vi } from "vitest";
import type { Batch, TextStorage } from "./types";

let file: DatabaseSync;
/** Number of statements until one fails because the disk is full; 0 for none. */
let fullAt = 0;

/** The used part of `expo-sqlite`, on Node's SQLite. */
function connection() {
  const query = (text: string, values: SQLInputValue[]) => {
    // With 2, the first statement runs and the second throws; from 0 the count turns negative and
    // nothing fails. Statements run by `exec` don't count.
    if (--fullAt === 0) throw new Error("full");
    return file.prepare(text).all(...values);
  };
  return {
    execAsync: async (text: string) => file.exec(text),
    getAllAsync: async (text: string, ...values: SQLInputValue[]) => query(text, values),
    getFirstAsync: async (text: string, ...values: SQLInputValue[]) =>
      query(text, values)[0] ?? null,
    runAsync: async (text: string, ...values: SQLInputValue[]) => query(text, values),
    closeAsync: async () => {},
    async withTransactionAsync(work: () => Promise<void>) {
      file.exec("BEGIN");
      try {
        await work();
        file.exec("COMMIT");
      } catch (error) {
        file.exec("ROLLBACK");
        throw error;
      }
    },
  };
}
vi.mock("expo-sqlite", () => ({ openDatabaseAsync: async () => connection() }));

let storage: TextStorage;

beforeEach(async () => {
  file = new DatabaseSync(":memory:");
  // The module keeps its connection, so without a reset the second test's database would never get
  // its table from the storage.
  vi.resetModules();
  ({ storage } = await import("./index.ts"));
});

test("a batch is atomic: it has no effect if a key exists or a statement fails", async () => {
  const all = () => storage.read([["a", "z"]]);
  expect(await storage.write({ add: [["b", "1"]], put: [["c", "2"]] })).toBe("written");
  expect(await storage.write({ add: [["b", "3"]], remove: [["a", "z"]] })).toBe("taken");
  fullAt = 2;
  const two = storage.write({
    put: [
      ["b", "9"],
      ["c", "9"],
    ],
  });
  await expect(two).rejects.toThrow("full");
  expect(await all()).toEqual([
    ["b", "1"],
    ["c", "2"],
  ]);
  // The batch deletes its own `after` key, yet gives "written", since the key is checked before
  // the removal. The read, started without waiting, is queued behind the write and sees its
  // result.
  const changes: Batch = { after: "b", remove: [["a", "b"]], put: [["c", "4"]] };
  const [result, found] = await Promise.all([storage.write(changes), all()]);
  expect([result, found]).toEqual(["written", [["c", "4"]]]);
  expect(await storage.write({ after: "b", add: [["d", "5"]] })).toBe("alone");
});

test("texts of earlier releases can be read", async () => {
  file.exec("CREATE TABLE storage (key TEXT PRIMARY KEY NOT NULL, value TEXT)");
  file.exec("INSERT INTO storage VALUES ('pellmora-store', 'old')");
  expect(await storage.getItem("pellmora-store")).toBe("old");
});
