import { decodeHTML } from "entities";

/**
 * Collects the text of an element. The parser delivers it in pieces, which may end in the middle of an
 * entity.
 */
export class ElementText {
  private readonly runs: { text: string; isCdata: boolean }[] = [];

  /** Entities in a CDATA section are not decoded. */
  add(piece: string, isCdata: boolean): void {
    const last = this.runs.at(-1);
    if (last?.isCdata === isCdata) last.text += piece;
    else this.runs.push({ text: piece, isCdata });
  }

  /** Null for an empty text. */
  read(): string | null {
    const texts = this.runs.map(({ text, isCdata }) => (isCdata ? text : decodeHTML(text)));
    return texts.join("").trim() || null;
  }
}

/** Removes HTML tags from a description; line breaks and paragraphs become lines. */
export function plainText(text: string | null): string | null {
  if (text === null) return null;
  const lines = text
    .replace(/<br[\s/]*>|<\/p\s*>/gi, "\n")
    .replace(/<[^<>]*>/g, "")
    .split("\n")
    .map((line) => line.replace(/\s+/g, " ").trim())
    .filter(Boolean);
  return lines.join("\n") || null;
}

/**
 * Milliseconds since the epoch. A time without a zone is local time; a date without a time is midnight
 * UTC.
 */
export function readTime(text: string | null): number | null {
  if (text === null || !/^\d{4}-\d{2}-\d{2}/.test(text)) return null;
  const time = Date.parse(text);
  return Number.isFinite(time) ? time : null;
}

/** Null unless the text is a number from `-limit` to `limit`. */
export function readDegrees(text: string | undefined, limit: number): number | null {
  if (!text?.trim()) return null;
  const degrees = Number(text);
  return Number.isFinite(degrees) && Math.abs(degrees) <= limit ? degrees : null;
}
