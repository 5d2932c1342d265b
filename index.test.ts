import { expect, test, vi } from "vitest";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";

vi.mock("expo-router/entry", () => ({}));
// Needs a browser's history.
vi.mock("@/platform/modalFocus", () => ({ installFocusKeeping() {} }));
vi.mock("@/cloud/client", () => {
  throw new Error("The cloud's client is large, and must not load with the app");
});

test("the entry starts the background work without loading a screen", async () => {
  // Plain Node can't load screens, so this fails if the entry imports one.
  await import("./index");
  useAppStore.setState({ languageOverride: "de" });
  await vi.waitFor(() => expect(i18n.language).toBe("de"));
});
