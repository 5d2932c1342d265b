/*
 * Runs the phone's secret storage on a map that enforces the limits on keys and value size, and
 * that can fail after a set number of writes.
 */
import { expect, test, vi } from "vitest";
import { secureTexts } from "./index.ts";

const kept = new Map<string, string>();
let writesLeft = Infinity;
vi.mock("expo-secure-store", () => ({
  getItemAsync: async (key: string) => kept.get(key) ?? null,
  deleteItemAsync: async (key: string) => void kept.delete(key),
  async setItemAsync(key: string, value: string) {
    if ((writesLeft -= 1) < 0) throw new Error("ended");
    if (!/^[\w.-]+$/.test(key) || Buffer.byteLength(value) > 2048) throw new Error("not taken");
    kept.set(key, value);
  },
}));

test("a long text is stored in parts; an interrupted write leaves the old one", async () => {
  // URL-encoded, each pair takes 12 + 6 characters: 18,000 in all, or nine parts of 2000.
  const long = "🧭ü".repeat(1000);
  await secureTexts.setItem("who:[me]", long);
  expect(await secureTexts.getItem("who:[me]")).toBe(long);
  // The first new part is stored and the second fails, before the head could point to them.
  writesLeft = 1;
  await expect(secureTexts.setItem("who:[me]", `${long}!`)).rejects.toThrow("ended");
  expect(await secureTexts.getItem("who:[me]")).toBe(long);
  writesLeft = Infinity;
  await secureTexts.setItem("who:[me]", "short");
  expect(await secureTexts.getItem("who:[me]")).toBe("short");
  await secureTexts.removeItem("who:[me]");
  expect(await secureTexts.getItem("who:[me]")).toBeNull();
  // The part left by the interrupted write is gone, too: "short" overwrote it.
  expect(kept.size).toBe(0);
});
