/** Lower case without accents. */
export function fold(text: string): string {
  return text.normalize("NFD").replace(/\p{M}/gu, "").toLowerCase().replaceAll("ß", "ss");
}

export const wordsOf = (text: string) =>
  fold(text)
    .split(/[\s,]+/)
    .filter(Boolean);

/**
 * Scores a name for the words of a query: 0 for no match, 1 within the name, 2 at its beginning, 3
 * for the whole name. Words after the first can also match the area.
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
