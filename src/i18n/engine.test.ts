import { afterEach, expect, test } from "vitest";
import { applyLanguageOverride, getNumberLocale, getTimeLocale, i18n } from "@/i18n";

afterEach(() => applyLanguageOverride("en"));

test("a language without a table shows English and keeps its own numbers", () => {
  applyLanguageOverride("nl");
  expect(i18n.t("onboarding.skip")).toBe("Skip");
  expect([getNumberLocale(), getTimeLocale()]).toEqual(["nl", undefined]);
  applyLanguageOverride("ar");
  expect([getNumberLocale(), getTimeLocale()]).toEqual(["ar-u-nu-latn", "ar-u-nu-latn"]);
});
