import type { SecureTexts } from "./types";

const texts = new Map<string, string>();

/** A browser encrypts nothing it keeps, so these last as long as the page. */
export const secureTexts: SecureTexts = {
  getItem: async (key) => texts.get(key) ?? null,
  setItem: async (key, text) => void texts.set(key, text),
  removeItem: async (key) => void texts.delete(key),
};
