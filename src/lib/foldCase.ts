/**
 * A name or a query, ready to be compared. Accents don't count. Other marks do, since some vowels of Hindi are
 * marks. Turkish has an "i" with a dot and one without, each with a capital of its own; they count as the same
 * letter here.
 */
export const foldCase = (text: string): string =>
  text
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replaceAll("ı", "i");
