/*
 * Tests the translation engine through its public functions: fallback to English, late loading of
 * tables, plural forms and text direction. The engine is one shared instance, so the language is
 * set back after each test, while tables once loaded stay for the tests that follow. Tables are
 * replaced by promises that a test completes itself, which lets it look at the texts before and
 * after loading.
 */
import { afterEach, expect, test } from "vitest";
import {
  applyLanguageOverride,
  getNumberLocale,
  getTimeLocale,
  i18n,
  needsLayoutDirectionChange,
} from "@/i18n";
import { SUPPORTED_LANGUAGES, type Table } from "./languages";

afterEach(() => applyLanguageOverride("en"));

test("a language without a table has English texts and its own number format", () => {
  // Neither code is in the supported list, so nothing is loaded and the switch happens at once.
  // Hebrew also keeps the left-to-right layout, because only Arabic counts as right-to-left here.
  for (const code of ["nl", "he"]) {
    applyLanguageOverride(code);
    expect(i18n.t("onboarding.skip")).toBe("Skip");
    expect(i18n.t("groups.pinCount", { count: 1 })).toBe("1 pin");
    expect([getNumberLocale(), getTimeLocale()]).toEqual([code, undefined]);
    expect(needsLayoutDirectionChange()).toBe(false);
  }
});

test("an Arabic time in an English text leaves the numbers after it in their place", () => {
  const sets = (time: string) => i18n.t("compass.setsAtBearing", { time, bearing: "306° NW" });
  // The first time has Arabic letters, so it is wrapped in an isolate; the bearing and the Latin
  // time pass unchanged.
  expect(sets("٩:٢٥ م")).toBe("Sets \u2068٩:٢٥ م\u2069 · 306° NW");
  expect(sets("9:25 PM")).toBe("Sets 9:25 PM · 306° NW");
});

/** Mocks the table of a language; the returned function completes its loading. */
function offer(code: string, table: Table): () => Promise<void> {
  const arrival = Promise.withResolvers<{ default: Table }>();
  // The replaced loader is not restored, so it stays in place for the rest of the file.
  SUPPORTED_LANGUAGES.find((language) => language.code === code)!.load = () => arrival.promise;
  return async () => {
    arrival.resolve({ default: table });
    // Resolving only queues the promise callbacks; a turn of the event loop lets the table be
    // added and the language change.
    await new Promise(setImmediate);
  };
}

test("a table is loaded when its language is selected; missing texts are English", async () => {
  // Selecting "es-ES" loads both tables, since "es-ES-" also starts with "es-". The switch waits
  // for both.
  const arrive = [
    offer("es", { onboarding: { skip: "Omitir" }, groups: { pinCount_other: "{{count}} sitios" } }),
    offer("es-ES", { onboarding: { skip: "Saltar", getStarted: "" } }),
  ];
  applyLanguageOverride("es-ES");
  expect(i18n.t("onboarding.skip")).toBe("Skip");
  for (const each of arrive) await each();
  expect(i18n.t("onboarding.skip")).toBe("Saltar");
  expect(i18n.t("onboarding.getStarted")).toBe("");
  expect(i18n.t("groups.pinCount", { count: 5 })).toBe("5 sitios");
  expect(i18n.t("onboarding.next")).toBe("Next");
});

test("zero takes the plural form of the language", async () => {
  const arrive = offer("ru", {
    groups: {
      pinCount_few: "{{count}} метки",
      pinCount_many: "{{count}} меток",
      pinCount_other: "{{count}} метки",
    },
  });
  applyLanguageOverride("ru");
  await arrive();
  // Russian uses "many" for 0 and 5 and "few" for 2. A filled-in "zero" form would win for 0 and
  // give "0 метки".
  expect([0, 2, 5].map((count) => i18n.t("groups.pinCount", { count }))).toEqual([
    "0 меток",
    "2 метки",
    "5 меток",
  ]);
});

test("a table that loads after another selection is ignored", async () => {
  const arrive = offer("fr", { onboarding: { skip: "Passer" } });
  applyLanguageOverride("fr");
  applyLanguageOverride("en");
  await arrive();
  expect(i18n.t("onboarding.skip")).toBe("Skip");
  // The ignored table was still stored, so this switch needs no loading and takes effect without
  // waiting.
  applyLanguageOverride("fr");
  expect(i18n.t("onboarding.skip")).toBe("Passer");
});

test("Arabic is laid out right to left and keeps Latin digits", async () => {
  const arrive = offer("ar", { onboarding: { skip: "تخطي" } });
  applyLanguageOverride("ar");
  await arrive();
  expect(needsLayoutDirectionChange()).toBe(true);
  expect([getNumberLocale(), getTimeLocale()]).toEqual(["ar-u-nu-latn", "ar-u-nu-latn"]);
});
