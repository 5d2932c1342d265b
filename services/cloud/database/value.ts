/** Stored values. There are no nulls and no empty branches; lists are branches with the keys 0, 1, 2 … */
export type Value = string | number | boolean | Branch;
type Branch = ReadonlyMap<string, Value>;
export type Path = readonly string[];

export const isBranch = (value: Value | null | undefined): value is Branch => value instanceof Map;

/** Limits of the hosted database. */
const MAX_DEPTH = 32;
const MAX_KEY_BYTES = 768;
// oxlint-disable-next-line no-control-regex
const FORBIDDEN_IN_KEY = /[.$#[\]/\u0000-\u001f\u007f]/;

/** Error for a refused request, with an error code of the client. */
export class Refusal extends Error {
  readonly code:
    | "permission_denied"
    | "expired_token"
    | "invalid_data"
    | "datastale"
    | "write_too_big";
  constructor(code: Refusal["code"], message: string) {
    super(message);
    this.code = code;
  }
}

function checkedKey(key: string): string {
  if (key === "" || FORBIDDEN_IN_KEY.test(key) || Buffer.byteLength(key) > MAX_KEY_BYTES) {
    throw new Refusal("invalid_data", `Invalid key: ${JSON.stringify(key.slice(0, 80))}`);
  }
  return key;
}

export function toPath(text: string): Path {
  const path = text.split("/").filter((key) => key !== "");
  return path.map(checkedKey);
}

function isServerTime(json: object): boolean {
  const entries = Object.entries(json);
  return entries.length === 1 && entries[0]![0] === ".sv" && entries[0]![1] === "timestamp";
}

export function fromJson(json: unknown, now: number, depth = 0): Value | null {
  if (json === null || json === undefined) return null;
  if (typeof json === "string" || typeof json === "number" || typeof json === "boolean")
    return json;
  if (typeof json !== "object" || depth >= MAX_DEPTH) {
    throw new Refusal("invalid_data", "Data that the database can't hold");
  }
  if (isServerTime(json)) return now;
  const children = new Map<string, Value>();
  for (const [key, child] of Object.entries(json)) {
    const value = fromJson(child, now, depth + 1);
    if (value !== null) children.set(checkedKey(key), value);
  }
  return children.size > 0 ? children : null;
}

/** Like the hosted database: a branch is a list if more than half of the indices up to the last exist. */
function isList(branch: Branch): boolean {
  let last = -1;
  for (const key of branch.keys()) {
    if (!/^(0|[1-9]\d{0,9})$/.test(key)) return false;
    last = Math.max(last, Number(key));
  }
  return last < 2 * branch.size;
}

export function toJson(value: Value | null): unknown {
  if (!isBranch(value)) return value;
  const entries = [...value].map(([key, child]) => [key, toJson(child)] as const);
  if (!isList(value)) return Object.fromEntries(entries);
  const list: unknown[] = [];
  for (const [key, child] of entries) list[Number(key)] = child;
  return Array.from(list, (entry) => entry ?? null);
}

export function valueAt(value: Value | null, path: Path): Value | null {
  let found = value;
  for (const key of path) found = isBranch(found) ? (found.get(key) ?? null) : null;
  return found;
}

/** Returns a changed copy of the tree, which shares all other branches with the old one. */
export function withValue(
  tree: Value | null,
  [key, ...rest]: Path,
  value: Value | null,
): Value | null {
  if (key === undefined) return value;
  if (value === null && !isBranch(tree)) return tree;
  const children = new Map(isBranch(tree) ? tree : []);
  const child = withValue(children.get(key) ?? null, rest, value);
  if (child === null) children.delete(key);
  else children.set(key, child);
  return children.size > 0 ? children : null;
}

export const isWithin = (path: Path, outer: Path) => outer.every((key, i) => path[i] === key);
