import { normalizeRallyCode, RALLY_CODE_LENGTH } from "@/rules/rally";

/**
 * The join field's text after a change. It is limited to the length of a code, but a pasted invitation is
 * searched for the code in it.
 */
export function codeFieldText(text: string, before: string): string {
  // Codes are sometimes written with a space in the middle.
  const letters = text.replace(/\s/g, "").toUpperCase();
  if (letters.length <= RALLY_CODE_LENGTH) return letters;
  const found = normalizeRallyCode(text);
  if (found !== "") return found.toUpperCase();
  // A full field takes no more letters. Other text isn't cut off, since the rest might look like a code.
  return before.length === RALLY_CODE_LENGTH ? before : letters;
}

/** Long text without a code is accepted too: joining then reports that no rally was found. */
export const canJoin = (code: string) =>
  code.length >= RALLY_CODE_LENGTH || normalizeRallyCode(code) !== "";
