/*
 * Checks that readXml restores the text when the declared encoding and the written one agree,
 * differ or are unknown.
 */
import { expect, test } from "vitest";
import { readXml } from "./readXml";

test.each<[declared: string, written: BufferEncoding]>([
  ["utf-8", "utf8"],
  ["iso-8859-1", "latin1"],
  ["utf-16", "utf16le"],
  ["utf-16", "utf8"],
  ["x-unknown", "utf8"],
])("a file that declares %s and is written in %s is read", async (declared, written) => {
  const text = `<?xml version="1.0" encoding="${declared}"?><name>Höhe</name>`;
  const bytes = Buffer.from(text, written);
  // readText decodes as UTF-8 in every case, so "ö" in Latin-1 arrives damaged.
  const file = { readText: async () => bytes.toString(), readBytes: async () => bytes };
  expect(await readXml(file)).toBe(text);
});
