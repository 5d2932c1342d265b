import { decodeHTML } from "entities";

/** The text of an element. It comes in pieces, which may end in the middle of an entity. */
export class ElementText {
  private readonly runs: { text: string; isLiteral: boolean }[] = [];

  /** A CDATA section is literal: it has no entities. */
  add(piece: string, isLiteral: boolean): void {
    const last = this.runs.at(-1);
    if (last?.isLiteral === isLiteral) last.text += piece;
    else this.runs.push({ text: piece, isLiteral });
  }

  /** Null for an empty text. */
  read(): string | null {
    const texts = this.runs.map(({ text, isLiteral }) => (isLiteral ? text : decodeHTML(text)));
    return texts.join("").trim() || null;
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
