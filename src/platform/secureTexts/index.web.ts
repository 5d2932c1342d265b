import { storage } from "@/platform/storage";
import type { SecureTexts } from "./types";

/**
 * Not encrypted: browsers have no encrypted storage, and the sign-in client keeps its tokens
 * unencrypted, too. The texts are short-lived, but must survive closing the page right after.
 */
export const secureTexts: SecureTexts = {
  getItem: storage.getItem,
  setItem: storage.setItem,
  removeItem: async (key) => void (await storage.write({ remove: [[key, key]] })),
};
