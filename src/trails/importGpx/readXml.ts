import type { PickedDocument } from "@/platform/documents/types";

const DECLARED_ENCODING = /^\uFEFF?<\?xml[^>]{0,200}?encoding\s*=\s*["']([\w.:-]+)["']/i;

/** UTF-16 that was read as UTF-8 has a zero beside each character. */
function utf16Encoding(text: string): string | null {
  if (text[1] === "\0" || text[3] === "\0") return "utf-16le";
  return text[0] === "\0" || text[2] === "\0" ? "utf-16be" : null;
}

/**
 * The encoding to read the file in, if it isn't UTF-8. Some programs declare UTF-16, but write UTF-8;
 * phones don't know all encodings, and the coordinates are readable without.
 */
function createDecoder(text: string): TextDecoder | null {
  const utf16 = utf16Encoding(text);
  const declared = DECLARED_ENCODING.exec(text.slice(0, 300))?.[1];
  if (!utf16 && (!declared || /^(utf-?(8|16)|us-ascii)/i.test(declared))) return null;
  try {
    return new TextDecoder(utf16 ?? declared);
  } catch {
    return null;
  }
}

/** Reads an XML file in its encoding. */
export async function readXml(
  document: Pick<PickedDocument, "readText" | "readBytes">,
): Promise<string> {
  const text = await document.readText();
  return createDecoder(text)?.decode(await document.readBytes()) ?? text;
}
