import { deleteItemAsync, getItemAsync, setItemAsync } from "expo-secure-store";
import { createSerialQueue } from "@/lib/serialQueue";
import type { SecureTexts } from "./types";

/** A value may hold 2048 bytes; encoded as an address, each character of a text is one. */
const PART_LENGTH = 2000;

/** Where the parts of a text lie. A new text takes the other of two places: the old one counts until then. */
interface Head {
  place: "a" | "b";
  count: number;
}

/** Only letters, digits, ".", "-" and "_" may stand in a name. */
const nameOf = (key: string) =>
  key.replace(/[^\w.-]/g, (character) => `_${character.codePointAt(0)}_`);
const partOf = (name: string, { place }: Head, index: number) => `${name}.${place}${index}`;

async function headOf(name: string): Promise<Head | null> {
  const head = await getItemAsync(name);
  return head === null ? null : (JSON.parse(head) as Head);
}

async function removeParts(name: string, head: Head | null): Promise<void> {
  for (let index = 0; index < (head?.count ?? 0); index += 1) {
    await deleteItemAsync(partOf(name, head!, index));
  }
}

/** Operations run one after another: each is several of the system's. */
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
      const before = await headOf(name);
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
      const head = await headOf(name);
      await deleteItemAsync(name);
      await removeParts(name, head);
    }),
};
