import { openDatabaseAsync, type SQLiteDatabase } from "expo-sqlite";
import { createSerialQueue } from "@/lib/serialQueue";
import { singleTexts } from "./singleTexts";
import type { Batch, Entry, KeyRange, TextStorage, WriteResult } from "./types";

/** File and table of `expo-sqlite/kv-store`, which earlier releases used. */
const FILE = "ExpoSQLiteStorage";
const TABLE = "CREATE TABLE IF NOT EXISTS storage (key TEXT PRIMARY KEY NOT NULL, value TEXT)";
const WITHIN = "storage WHERE key BETWEEN ? AND ?";

let opening: Promise<SQLiteDatabase> | null = null;

async function open(): Promise<SQLiteDatabase> {
  const database = await openDatabaseAsync(FILE);
  // Write-ahead log: a change is appended to a log instead of rewriting pages across the file.
  await database.execAsync(`PRAGMA journal_mode = WAL; ${TABLE};`);
  return database;
}

/** Runs operations one at a time: a transaction includes everything else done on its connection. */
const enqueue = createSerialQueue();

const inOrder = <T>(operation: (database: SQLiteDatabase) => Promise<T>): Promise<T> =>
  enqueue(async () => {
    opening ??= open();
    try {
      return await operation(await opening);
    } catch (error) {
      // Close the connection after any error; the next operation opens a new one.
      const failed = await opening.catch(() => null);
      opening = null;
      await failed?.closeAsync().catch(() => {});
      throw error;
    }
  });

const read = (ranges: readonly KeyRange[]) =>
  inOrder(async (database) => {
    const entries: Entry[] = [];
    await database.withTransactionAsync(async () => {
      for (const range of ranges) {
        const rows = await database.getAllAsync<{ key: string; value: string }>(
          `SELECT key, value FROM ${WITHIN} ORDER BY key`,
          ...range,
        );
        for (const { key, value } of rows) entries.push([key, value]);
      }
    });
    return entries;
  });

const write = ({ add = [], after, remove = [], put = [] }: Batch) =>
  inOrder(async (database) => {
    let result: WriteResult = "written";
    await database.withTransactionAsync(async () => {
      const isThere = async (key: string) =>
        (await database.getFirstAsync("SELECT 1 FROM storage WHERE key = ?", key)) !== null;
      for (const [key] of add) if (await isThere(key)) result = "taken";
      if (result === "taken") return;
      if (after !== undefined && !(await isThere(after))) result = "alone";
      for (const range of remove) await database.runAsync(`DELETE FROM ${WITHIN}`, ...range);
      for (const entry of [...add, ...put]) {
        await database.runAsync("REPLACE INTO storage (key, value) VALUES (?, ?)", ...entry);
      }
    });
    return result;
  });

export const storage: TextStorage = {
  read,
  write,
  ...singleTexts({ read, write }),
  protect() {},
  tellOthers() {},
  onNews: () => () => {},
};
