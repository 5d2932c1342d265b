/** Without accents and capitals, as people type. */
export function fold(text: string): string {
  return text.normalize("NFD").replace(/\p{M}/gu, "").toLowerCase().replaceAll("ß", "ss");
}

export const wordsOf = (text: string) =>
  fold(text)
    .split(/[\s,]+/)
    .filter(Boolean);

/**
 * How well a name answers to the words of a query: 0 not at all, 1 in the middle, 2 from its
 * beginning, 3 as a whole. Words after the first may come from where the place lies.
 */
export function match(words: readonly string[], foldedName: string, foldedArea: string): number {
  const name = ` ${foldedName}`;
  if (!name.includes(` ${words[0]}`)) return 0;
  const all = `${name} ${foldedArea}`;
  if (!words.every((word) => all.includes(` ${word}`))) return 0;
  const query = words.join(" ");
  if (foldedName === query) return 3;
  return foldedName.startsWith(words[0]!) ? 2 : 1;
}
