import { normalizeRallyCode, RALLY_CODE_LENGTH } from "@/rules/rally";

/**
 * Text of the join field after a change. It holds no more than a code, and of a pasted invitation only the
 * code.
 */
export function codeFieldText(text: string, before: string): string {
  // Codes may be written with a space in the middle.
  const letters = text.replace(/\s/g, "").toUpperCase();
  if (letters.length <= RALLY_CODE_LENGTH) return letters;
  const found = normalizeRallyCode(text);
  if (found !== "") return found.toUpperCase();
  // A full field takes no more letters. Other text is not cut, since the rest could look like a code.
  return before.length === RALLY_CODE_LENGTH ? before : letters;
}

/** Whether the join button is enabled. For a long text without a code, joining reports "not found". */
export const canJoin = (code: string) =>
  code.length >= RALLY_CODE_LENGTH || normalizeRallyCode(code) !== "";
