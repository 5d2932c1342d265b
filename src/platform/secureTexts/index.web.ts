import { storage } from "@/platform/storage";
import type { SecureTexts } from "./types";

/**
 * A browser encrypts nothing it keeps, and the sign-in's client keeps its tokens there as well. What is
 * kept here is short-lived, and must outlast a page that is closed right after.
 */
export const secureTexts: SecureTexts = {
  getItem: storage.getItem,
  setItem: storage.setItem,
  removeItem: async (key) => void (await storage.write({ remove: [[key, key]] })),
};
