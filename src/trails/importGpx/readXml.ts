import type { PickedDocument } from "@/platform/documents/types";

const DECLARED = /^\uFEFF?<\?xml[^>]{0,200}?encoding\s*=\s*["']([\w.:-]+)["']/i;

/** A file in two bytes for each character, read as UTF-8, is full of zeros. */
function wideEncoding(text: string): string | null {
  if (text[1] === "\0" || text[3] === "\0") return "utf-16le";
  return text[0] === "\0" || text[2] === "\0" ? "utf-16be" : null;
}

/** The text of an XML file, in whatever encoding it says that it is written. */
export async function readXml(
  document: Pick<PickedDocument, "readText" | "readBytes">,
): Promise<string> {
  const text = await document.readText();
  const encoding = wideEncoding(text) ?? DECLARED.exec(text.slice(0, 300))?.[1]?.toLowerCase();
  if (!encoding || encoding === "utf-8" || encoding === "utf8" || encoding === "us-ascii") {
    return text;
  }
  return new TextDecoder(encoding).decode(await document.readBytes());
}
