import { mayRead, mayWrite, type Auth, type Rules } from "../rules/rules.ts";
import { hashOf } from "./hash.ts";
import { fromJson, Refusal, toPath, valueAt, withValue, type Path, type Value } from "./value.ts";

export interface Change {
  path: Path;
  value: Value | null;
}

/** The changes in a write: one for the path, or in a merge one for each given path below it. */
export function toChanges(path: Path, json: unknown, isMerge: boolean): Change[] {
  const now = Date.now();
  if (!isMerge) return [{ path, value: fromJson(json, now) }];
  if (typeof json !== "object" || json === null) {
    throw new Refusal("invalid_data", "A merge needs an object");
  }
  return Object.entries(json).map(([key, inner]) => ({
    path: [...path, ...toPath(key)],
    value: fromJson(inner, now),
  }));
}

/** An in-memory database with access rules. */
export function createDatabase(rules: Rules) {
  let root: Value | null = null;
  const watchers = new Set<(changes: readonly Change[]) => void>();

  const question = (auth: Auth, after: Value | null) => ({
    auth,
    now: Date.now(),
    before: root,
    after,
  });
  const isReadable = (auth: Auth, path: Path) => mayRead(rules, question(auth, root), path);

  /** The data after the changes. Throws when the rules refuse them. */
  function changed(auth: Auth, changes: readonly Change[]): Value | null {
    const after = changes.reduce((tree, { path, value }) => withValue(tree, path, value), root);
    const asked = question(auth, after);
    if (changes.every(({ path }) => mayWrite(rules, asked, path))) return after;
    throw new Refusal("permission_denied", "Permission denied");
  }

  return {
    isReadable,
    check: (auth: Auth, changes: readonly Change[]) => void changed(auth, changes),

    read(auth: Auth, path: Path): Value | null {
      if (!isReadable(auth, path)) throw new Refusal("permission_denied", "Permission denied");
      return valueAt(root, path);
    },

    /** Applies all changes or none. `expected` is the hash of the value that a transaction started from. */
    write(auth: Auth, changes: readonly Change[], expected?: { path: Path; hash: string }) {
      const after = changed(auth, changes);
      if (expected && hashOf(valueAt(root, expected.path)) !== expected.hash) {
        throw new Refusal("datastale", "The data has changed since");
      }
      root = after;
      for (const watcher of watchers) watcher(changes);
    },

    /** Reads without checking the access rules, for listeners that passed them when they subscribed. */
    valueAt: (path: Path) => valueAt(root, path),

    watch(watcher: (changes: readonly Change[]) => void): () => void {
      watchers.add(watcher);
      return () => watchers.delete(watcher);
    },
  };
}

export type Database = ReturnType<typeof createDatabase>;
