import { decodeHTML } from "entities";

/** The text of an element, collected in pieces; a CDATA section stands for itself. */
export class ElementText {
  private text = "";

  add(piece: string, isLiteral: boolean): void {
    this.text += isLiteral || !piece.includes("&") ? piece : decodeHTML(piece);
  }

  /** Null when there is nothing to read. */
  read(): string | null {
    return this.text.trim() || null;
  }
}

/** A description without its markup, one line for each line and paragraph. */
export function plainText(text: string | null): string | null {
  if (text === null) return null;
  const lines = text
    .replace(/<br\s*\/?\s*>|<\/p\s*>/gi, "\n")
    .replace(/<[^<>]*>/g, "")
    .split("\n")
    .map((line) => line.replace(/\s+/g, " ").trim())
    .filter(Boolean);
  return lines.join("\n") || null;
}

/** A date without a zone is the reader's own time, one without a time is midnight UTC. */
export function readTime(text: string | null): number | null {
  if (text === null || !/^\d{4}-\d{2}-\d{2}/.test(text)) return null;
  const time = Date.parse(text);
  return Number.isFinite(time) ? time : null;
}

/** Null for whatever is no number in this range. */
export function readDegrees(text: string | undefined, limit: number): number | null {
  if (!text?.trim()) return null;
  const degrees = Number(text);
  return Number.isFinite(degrees) && Math.abs(degrees) <= limit ? degrees : null;
}
