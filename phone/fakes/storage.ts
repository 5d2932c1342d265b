// Expo's SQLite module on top of Node's, and its files.
import { DatabaseSync } from "node:sqlite";
import { SharedObject } from "./nativeObjects.ts";

class NativeDatabase extends SharedObject {
  database = new DatabaseSync(":memory:");

  async initAsync() {}
  async execAsync(sql: string) {
    this.database.exec(sql);
  }
  async prepareAsync(statement: NativeStatement, sql: string) {
    statement.sql = sql;
  }
}

type Row = unknown[];

class NativeStatement extends SharedObject {
  sql = "";
  columns: string[] = [];
  rows: Row[] = [];

  /** `values` has the number of each parameter as its key. */
  async runAsync({ database }: NativeDatabase, values: Record<number, string>) {
    const statement = database.prepare(this.sql);
    this.columns = statement.columns().map(({ name }) => name);
    this.rows = statement.all(...Object.values(values)).map((row) => Object.values(row));
    return { lastInsertRowId: 0, changes: 0, firstRowValues: this.rows.shift() ?? [] };
  }
  async stepAsync() {
    return this.rows.shift();
  }
  async getAllAsync() {
    return this.rows.splice(0);
  }
  async getColumnNamesAsync() {
    return this.columns;
  }
  async resetAsync() {}
  async finalizeAsync() {}
}

export const sqlite = { NativeDatabase, NativeStatement, defaultDatabaseDirectory: "/files" };

/** Nothing is stored as a file: what the app writes is forgotten. */
class FileSystemFile extends SharedObject {
  exists = false;
  uri: string;

  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  validatePath() {}
  create() {}
  write() {}
}

export const fileSystem = {
  FileSystemFile,
  FileSystemDirectory: FileSystemFile,
  documentDirectory: "file:///files/",
  cacheDirectory: "file:///cache/",
};
