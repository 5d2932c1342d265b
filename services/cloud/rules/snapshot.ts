/*
 * Gives rules a view of the data and the methods they can call on it. A snapshot holds just the
 * root and a path, so its value is looked up anew on each access. The tables map a method name to
 * a function that takes the receiver first and untyped arguments after it.
 */
import { isBranch, toPath, valueAt, type Path, type Value } from "../database/value.ts";

/** A place in the data as the rules see it. */
export class Snapshot {
  readonly root: Value | null;
  readonly path: Path;
  constructor(root: Value | null, path: Path = []) {
    this.root = root;
    this.path = path;
  }
  get value(): Value | null {
    return valueAt(this.root, this.path);
  }
  child(path: unknown): Snapshot {
    return new Snapshot(this.root, [...this.path, ...toPath(String(path))]);
  }
}

export const isSnapshot = (value: unknown): value is Snapshot => value instanceof Snapshot;

type Methods<T> = Record<string, (of: T, ...values: unknown[]) => unknown>;

const isType = (type: string) => (data: Snapshot) => typeof data.value === type;

export const snapshotMethods: Methods<Snapshot> = {
  val: (data) => data.value,
  child: (data, path) => data.child(path),
  // The root is its own parent, since slicing an empty path leaves it empty.
  parent: (data) => new Snapshot(data.root, data.path.slice(0, -1)),
  exists: (data) => data.value !== null,
  hasChild: (data, path) => data.child(path).value !== null,
  // Without a list of keys, this asks whether the node is a branch.
  hasChildren: (data, keys) =>
    Array.isArray(keys)
      ? keys.every((key) => data.child(key).value !== null)
      : isBranch(data.value),
  isString: isType("string"),
  isNumber: isType("number"),
  isBoolean: isType("boolean"),
};

export const stringMethods: Methods<string> = {
  contains: (text, part) => text.includes(String(part)),
  beginsWith: (text, part) => text.startsWith(String(part)),
  endsWith: (text, part) => text.endsWith(String(part)),
};
