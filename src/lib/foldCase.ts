/** Characters that stay as they are when accents are removed, with what people type instead. */
const PLAIN_LETTERS: Readonly<Record<string, string>> = {
  // The Turkish "i" without a dot.
  ı: "i",
  ł: "l",
  ø: "o",
  đ: "d",
  ß: "ss",
  æ: "ae",
  œ: "oe",
  // Arabic: many people type heh for teh marbuta, and yeh for alef maksura.
  "\u0629": "\u0647",
  "\u0649": "\u064a",
  "’": "'",
};
const REPLACED = new RegExp(`[${Object.keys(PLAIN_LETTERS).join("")}]`, "g");

/**
 * Prepares a name or a query for a comparison that ignores case, accents, and Arabic vowel signs and hamzas. Other
 * combining marks are kept: Hindi writes vowels with them. The result can be longer than the text.
 */
export const foldCase = (text: string): string =>
  text
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f\u064b-\u0655]/g, "")
    .replace(REPLACED, (letter) => PLAIN_LETTERS[letter]!);
