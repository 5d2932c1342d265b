import type { PickedDocument } from "@/platform/documents/types";

const DECLARED_ENCODING = /^\uFEFF?<\?xml[^>]{0,200}?encoding\s*=\s*["']([\w.:-]+)["']/i;

/** UTF-16 that was read as UTF-8 has a zero beside each character. */
function utf16Encoding(text: string): string | null {
  if (text[1] === "\0" || text[3] === "\0") return "utf-16le";
  return text[0] === "\0" || text[2] === "\0" ? "utf-16be" : null;
}

/** Reads an XML file in the encoding that it declares. */
export async function readXml(
  document: Pick<PickedDocument, "readText" | "readBytes">,
): Promise<string> {
  const text = await document.readText();
  const encoding =
    utf16Encoding(text) ?? DECLARED_ENCODING.exec(text.slice(0, 300))?.[1]?.toLowerCase();
  if (!encoding || encoding === "utf-8" || encoding === "utf8" || encoding === "us-ascii") {
    return text;
  }
  return new TextDecoder(encoding).decode(await document.readBytes());
}
