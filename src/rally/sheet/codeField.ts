import { normalizeRallyCode, RALLY_CODE_LENGTH } from "@/rules/rally";

/**
 * What the field for a code shows after a change. It is as long as a code, but a whole invitation may
 * be pasted into it.
 */
export function codeFieldText(text: string, before: string): string {
  // Some write a code in two halves.
  const letters = text.replace(/\s/g, "").toUpperCase();
  if (letters.length <= RALLY_CODE_LENGTH) return letters;
  const found = normalizeRallyCode(text);
  if (found !== "") return found.toUpperCase();
  // A full field takes no more letters. Other text stays whole: cut off, it might look like a code.
  return before.length === RALLY_CODE_LENGTH ? before : letters;
}

/** Also with something that is no code: the answer then is that there is no such rally. */
export const canJoin = (code: string) =>
  code.length >= RALLY_CODE_LENGTH || normalizeRallyCode(code) !== "";
