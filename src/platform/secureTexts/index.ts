import { deleteItemAsync, getItemAsync, setItemAsync } from "expo-secure-store";
import { createSerialQueue } from "@/lib/serialQueue";
import type { SecureTexts } from "./types";

/**
 * Maximum length of a part: a value can hold 2048 bytes, and each URL-encoded character takes one.
 */
const PART_LENGTH = 2000;

/**
 * Location of a text's parts. A new text is written to the other place, so that the old one stays
 * valid until the new one is complete.
 */
interface Head {
  place: "a" | "b";
  count: number;
}

/** Replaces characters that a key can't contain: all but letters, digits, ".", "-" and "_". */
const nameOf = (key: string) =>
  key.replace(/[^\w.-]/g, (character) => `_${character.codePointAt(0)}_`);
const partOf = (name: string, { place }: Head, index: number) => `${name}.${place}${index}`;

async function headOf(name: string): Promise<Head | null> {
  const head = await getItemAsync(name);
  return head === null ? null : (JSON.parse(head) as Head);
}

/**
 * For replacing and removing a text. An unreadable entry counts as missing, since some phones lose the key of
 * their encrypted storage.
 */
const headIfReadable = (name: string) => headOf(name).catch(() => null);

async function removeParts(name: string, head: Head | null): Promise<void> {
  for (let index = 0; index < (head?.count ?? 0); index += 1) {
    await deleteItemAsync(partOf(name, head!, index));
  }
}

/** Runs operations one at a time, because each consists of several storage calls. */
const inOrder = createSerialQueue();

export const secureTexts: SecureTexts = {
  getItem: (key) =>
    inOrder(async () => {
      const name = nameOf(key);
      const head = await headOf(name);
      if (!head) return null;
      const parts = Array.from({ length: head.count }, (_, index) =>
        getItemAsync(partOf(name, head, index)),
      );
      const texts = await Promise.all(parts);
      return texts.includes(null) ? null : decodeURIComponent(texts.join(""));
    }),
  setItem: (key, text) =>
    inOrder(async () => {
      const name = nameOf(key);
      const before = await headIfReadable(name);
      const encoded = encodeURIComponent(text);
      const head: Head = {
        place: before?.place === "a" ? "b" : "a",
        count: Math.ceil(encoded.length / PART_LENGTH),
      };
      for (let index = 0; index < head.count; index += 1) {
        const start = index * PART_LENGTH;
        await setItemAsync(partOf(name, head, index), encoded.slice(start, start + PART_LENGTH));
      }
      await setItemAsync(name, JSON.stringify(head));
      await removeParts(name, before);
    }),
  removeItem: (key) =>
    inOrder(async () => {
      const name = nameOf(key);
      const head = await headIfReadable(name);
      await deleteItemAsync(name);
      await removeParts(name, head);
    }),
};
