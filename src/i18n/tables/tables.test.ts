/*
 * Compares every loadable language table with the English one. Nested tables are flattened to
 * dotted keys, the plural forms each language needs are worked out, and then keys, placeholders,
 * line counts and blanks are compared. Problems within texts are gathered in a list, so one run
 * reports them all.
 */
import { expect, test } from "vitest";
import { SUPPORTED_LANGUAGES, type Table } from "@/i18n/languages";
import en from "./en.json";

const FORM = /_(zero|one|two|few|many|other)$/;
/**
 * Sample counts that reach different plural forms: 21 is "one" in Russian, and 1.5 covers
 * fractions.
 */
const COUNTS = [0, 1, 2, 3, 5, 11, 21, 100, 1.5];

function textsOf(table: Table, path = ""): [string, string][] {
  return Object.entries(table).flatMap(([key, value]) =>
    typeof value === "string" ? [[path + key, value]] : textsOf(value, `${path}${key}.`),
  );
}
const english = new Map(textsOf(en));
/**
 * Sorted, because a translation may put its placeholders in another order.
 */
const placeholders = (text: string): string[] => [...(text.match(/\{\{\w+\}\}/g) ?? [])].sort();
const languages = SUPPORTED_LANGUAGES.filter(({ load }) => load);

/** Counts that use a plural form. A form for a single count may spell it out instead of `{{count}}`. */
function isForOneCount(code: string, form: string): boolean {
  const rules = new Intl.PluralRules(code);
  // German "one" fits only 1 here, so its text may drop the number; Russian "one" also fits 21 and
  // must show it.
  return COUNTS.filter((count) => rules.select(count) === form).length === 1;
}

test.each(languages)(
  "$nativeName has every text, and every placeholder of it",
  async ({ code }) => {
    // Regional tables hold only differences.
    const chain = languages.filter((other) => `${code}-`.startsWith(`${other.code}-`));
    const tables = await Promise.all(chain.map(({ load }) => load!()));
    // Later entries win, and "es" is listed before "es-ES", so regional texts replace the general
    // ones.
    const texts = new Map(tables.flatMap((table) => textsOf(table.default)));
    const forms = new Intl.PluralRules(code).resolvedOptions().pluralCategories;
    // French has a "many" form, but none of the sample counts uses it, so it is not demanded.
    const wanted = new Set(
      [...english.keys()].flatMap((key) =>
        // "many" is needed only where one of the counts uses it.
        FORM.test(key)
          ? forms
              .filter(
                (form) =>
                  form !== "many" ||
                  COUNTS.some((n) => new Intl.PluralRules(code).select(n) === "many"),
              )
              .map((form) => key.replace(FORM, `_${form}`))
          : [key],
      ),
    );
    expect([...wanted].filter((key) => !texts.has(key))).toEqual([]);
    expect([...texts.keys()].filter((key) => !wanted.has(key))).toEqual([]);

    const wrong: string[] = [];
    for (const [key, text] of texts) {
      const form = FORM.exec(key)?.[1];
      // Every plural form is measured against English "other"; keys without a form are looked up
      // unchanged.
      const model = english.get(key.replace(FORM, "_other"))!;
      const isWord = form !== undefined && isForOneCount(code, form);
      const named = (all: string) =>
        placeholders(all).filter((name) => !isWord || name !== "{{count}}");
      const given = named(text);
      // Texts for 0 may leave out their values.
      if (form === "zero" && given.length === 0) continue;
      // For a form with a single count, {{count}} is dropped from both sides before comparing.
      if (given.join() !== named(model).join()) wrong.push(`${key}: ${text}`);
      if (text.split("\n").length !== model.split("\n").length) wrong.push(`${key}: lines`);
      if (model !== "" && text === "" && key !== "navigate.toThe") wrong.push(`${key}: empty`);
      if (text !== text.trim() && model === model.trim()) wrong.push(`${key}: blanks at its end`);
    }
    expect(wrong).toEqual([]);
  },
);
