/**
 * Splits a pin's notes into text and links. One combined pattern finds candidates from left to
 * right, toLink decides what each one is or rejects it, and parseNoteLinks fills the gaps between
 * links with text segments. The segments cover the notes completely and in order, and empty notes
 * give an empty list.
 */
type NoteLinkKind = "url" | "email" | "phone";

/** Part of a pin's notes: plain text or a link. */
export type NoteSegment =
  | { kind: "text"; text: string }
  | { kind: NoteLinkKind; text: string; url: string };

/**
 * The last character may not be punctuation, so the full stop that ends a sentence stays outside
 * the link.
 */
const WEB_ADDRESS = String.raw`(?:https?:\/\/|www\.)[^\s<>()[\]]*[^\s<>()[\].,;:!?'"]`;
const EMAIL = String.raw`[^\s<>()[\]@]+@[^\s<>()[\]@.]+(?:\.[A-Za-z\d-]+)*\.[A-Za-z]{2,}`;
const PHONE = String.raw`\+?[\d(][\d\s()-]{5,}\d`;
const CANDIDATE = new RegExp(`${WEB_ADDRESS}|${EMAIL}|${PHONE}`, "g");

/**
 * Counted again in toLink, because the pattern also counts spaces, brackets and hyphens: "1 2 3 4
 * 5 6" matches but has only 6 digits.
 */
const PHONE_DIGITS = { min: 7, max: 15 };

export function hasNotes(notes: unknown): notes is string {
  return typeof notes === "string" && notes.trim() !== "";
}

function toLink(text: string): NoteSegment | null {
  if (/^https?:\/\//i.test(text)) return { kind: "url", text, url: text };
  if (/^www\./i.test(text)) return { kind: "url", text, url: `https://${text}` };
  if (text.includes("@")) return { kind: "email", text, url: `mailto:${text}` };
  const digits = text.replace(/\D/g, "");
  if (digits.length < PHONE_DIGITS.min || digits.length > PHONE_DIGITS.max) return null;
  return { kind: "phone", text, url: `tel:${text.startsWith("+") ? "+" : ""}${digits}` };
}

/** Finds the web addresses, e-mail addresses and phone numbers in a pin's notes. */
export function parseNoteLinks(notes: string): NoteSegment[] {
  const segments: NoteSegment[] = [];
  let end = 0;
  for (const { 0: found, index } of notes.matchAll(CANDIDATE)) {
    const link = toLink(found);
    // end stays where it is, so the rejected candidate becomes part of the next text segment.
    if (!link) continue;
    if (index > end) segments.push({ kind: "text", text: notes.slice(end, index) });
    segments.push(link);
    end = index + found.length;
  }
  if (end < notes.length) segments.push({ kind: "text", text: notes.slice(end) });
  return segments;
}
