import { createHash } from "node:crypto";
import { isBranch, type Value } from "./value.ts";

const sha1 = (text: string) => createHash("sha1").update(text).digest("base64");

function leafText(value: string | number | boolean): string {
  if (typeof value !== "number") return `${typeof value}:${value}`;
  const bytes = Buffer.alloc(8);
  bytes.writeDoubleBE(value);
  return `number:${bytes.toString("hex")}`;
}

function asInteger(key: string): number | null {
  const number = /^-?0*\d{1,10}$/.test(key) ? Number(key) : NaN;
  return number >= -(2 ** 31) && number < 2 ** 31 ? number : null;
}

/** Sorts keys as the hash requires: integers by value, then the other keys as text. */
function byKey([a]: readonly [string, unknown], [b]: readonly [string, unknown]): number {
  const [x, y] = [asInteger(a), asInteger(b)];
  if (x !== null && y !== null) return x - y || a.length - b.length;
  if (x !== null || y !== null) return x !== null ? -1 : 1;
  return a < b ? -1 : 1;
}

/** Hash of a value. A transaction sends the one of its initial value, to detect concurrent changes. */
export function hashOf(value: Value | null): string {
  if (value === null) return "";
  if (!isBranch(value)) return sha1(leafText(value));
  const children = [...value].toSorted(byKey);
  return sha1(children.map(([key, child]) => `:${key}:${hashOf(child)}`).join(""));
}
