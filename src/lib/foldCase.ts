/**
 * A name or a query, ready to be compared. Turkish has an "i" with a dot and one without, each with a
 * capital of its own; they count as the same letter here.
 */
export const foldCase = (text: string): string => text.toLowerCase().replace(/i\u0307|ı/g, "i");
