import { test, vi } from "vitest";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";

vi.mock("expo-router/entry", () => ({}));
vi.mock("@/account/cloud", () => {
  throw new Error("The cloud's client is large, and must not load with the app");
});

/** Plain Node can load no screen: were one needed for this, the entry could not be imported here. */
test("what must live without a screen is started by the entry, before any route loads", async () => {
  await import("./index");
  const isGerman = new Promise<void>((resolve) => {
    i18n.onLanguageChanged(() => i18n.language === "de" && resolve());
  });
  useAppStore.setState({ languageOverride: "de" });
  await isGerman;
});
