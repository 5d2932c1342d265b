/** Characters that contain no accent to remove, and what people type in their place. */
const PLAIN_LETTERS: Readonly<Record<string, string>> = {
  // Turkish has an "i" with a dot and one without, each with a capital of its own.
  ı: "i",
  ł: "l",
  ø: "o",
  đ: "d",
  ß: "ss",
  æ: "ae",
  œ: "oe",
  // Arabic: teh marbuta as heh, alef maksura as yeh.
  "\u0629": "\u0647",
  "\u0649": "\u064a",
  "’": "'",
};
const REPLACED = new RegExp(`[${Object.keys(PLAIN_LETTERS).join("")}]`, "g");

/**
 * A name or a query, ready to be compared. Accents, Arabic vowel signs and hamzas don't count. Other marks do, since
 * some vowels of Hindi are marks. The result can be longer than the text.
 */
export const foldCase = (text: string): string =>
  text
    .toLowerCase()
    .normalize("NFD")
    .replace(/[\u0300-\u036f\u064b-\u0655]/g, "")
    .replace(REPLACED, (letter) => PLAIN_LETTERS[letter]!);
