/*
 * Single-key access built on the batch operations: a key is read as the range from itself to
 * itself.
 */
import type { SingleTexts, TextStorage } from "./types";

export function singleTexts({ read, write }: Pick<TextStorage, "read" | "write">): SingleTexts {
  return {
    async getItem(key) {
      const [entry] = await read([[key, key]]);
      return entry?.[1] ?? null;
    },
    async setItem(key, text) {
      await write({ put: [[key, text]] });
    },
  };
}
