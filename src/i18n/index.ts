import i18next, { type InitOptions } from "i18next";
import { useSyncExternalStore } from "react";
import { useElapsed } from "@/lib/useElapsed";
import { layoutDirection } from "@/platform/layoutDirection";
import { untilLoaded } from "@/platform/untilLoaded";
import { IS_RTL } from "./direction";
import type { TextKey, TextValues, Translate } from "./keys";
import { getDeviceLanguageCode, isRTLLanguage, SUPPORTED_LANGUAGES, type Table } from "./languages";
import { isolateLtrValue, isolateRtlValue, markRtl } from "./readingOrder";
import en from "./tables/en.json";

export type { TextKey, Translate } from "./keys";

const engine = i18next.createInstance();
const options: InitOptions = {
  resources: { en: { translation: en } },
  lng: "en",
  fallbackLng: "en",
  interpolation: { escapeValue: false },
  // Empty texts are valid.
  returnEmptyString: true,
  initAsync: false,
};
void engine.init(options);

/** Returns a new function for each language, so that memoised texts are computed again. */
function makeTranslate(): Translate {
  const plain = (key: TextKey, values?: TextValues) =>
    engine.t(key, values as Record<string, unknown>) as string;
  return (key, values) => {
    const text = plain(key, values && filled(values));
    return IS_RTL ? markRtl(text) : text;
  };
}

/** Names and dates of the other reading direction would swap the numbers around them. */
const isolateOther = IS_RTL ? isolateLtrValue : isolateRtlValue;

function filled(values: TextValues): TextValues {
  const entries = Object.entries(values).map(([name, value]) => [
    name,
    typeof value === "string" ? isolateOther(value) : value,
  ]);
  return Object.fromEntries(entries) as TextValues;
}

let translate = makeTranslate();
const listeners = new Set<() => void>();
engine.on("languageChanged", () => {
  translate = makeTranslate();
  for (const listener of listeners) listener();
});

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The app's one translation engine, for code outside screens. */
export const i18n = {
  t: (key: TextKey, values?: TextValues): string => translate(key, values),
  get language(): string {
    return engine.language;
  },
  /** Whether the active language or one of its fallbacks has the key. */
  exists: (key: string): boolean => engine.exists(key),
  onLanguageChanged: subscribe,
};

/** The translate function; the component renders again when the language changes. */
export function useT(): Translate {
  return useSyncExternalStore(subscribe, () => translate);
}

export function useLanguage(): string {
  return useSyncExternalStore(subscribe, () => engine.language);
}

/** Locale for numbers and dates; Arabic keeps Latin digits. */
export function getNumberLocale(): string {
  return isRTLLanguage(engine.language) ? "ar-u-nu-latn" : engine.language;
}

/** Locale for clock times; undefined follows the phone's regional settings. */
export function getTimeLocale(): string | undefined {
  return isRTLLanguage(engine.language) ? "ar-u-nu-latn" : undefined;
}

/** The requested language; it becomes active when its table has loaded. */
let requested = "en";
/** Maximum wait for the language's table at start. */
const TEXTS_WAIT_MS = 1000;

/**
 * Fills in the plural forms that a table lacks with its general form. Except "zero": i18next prefers it
 * for 0 in every language, and only Arabic has such a form.
 */
function withAllForms(table: Table): Table {
  const texts: Table = {};
  for (const [key, value] of Object.entries(table)) {
    if (typeof value !== "string") texts[key] = withAllForms(value);
    else if (key.endsWith("_other")) {
      for (const form of ["one", "two", "few", "many"]) {
        texts[key.replace("other", form)] ??= value;
      }
      texts[key] = value;
    } else texts[key] = value;
  }
  return texts;
}

async function loadTable(code: string, load: () => Promise<{ default: Table }>): Promise<void> {
  const { default: table } = await untilLoaded(`the table "${code}"`, load);
  engine.addResourceBundle(code, "translation", withAllForms(table));
}

/**
 * Switches to the given language, or to the device's for null. A language without a table uses English
 * texts, but its own formats, place names and weather texts.
 */
export function applyLanguageOverride(code: string | null): void {
  const target = code ?? getDeviceLanguageCode();
  requested = target;
  // A regional table holds only differences, so the language's own table is loaded too.
  const loading = SUPPORTED_LANGUAGES.flatMap((language) =>
    `${target}-`.startsWith(`${language.code}-`) &&
    language.load &&
    !engine.hasResourceBundle(language.code, "translation")
      ? [loadTable(language.code, language.load)]
      : [],
  );
  const show = () => {
    if (target === requested && target !== engine.language) void engine.changeLanguage(target);
  };
  if (loading.length === 0) show();
  else void Promise.all(loading).then(show);
}
applyLanguageOverride(null);

/** False at start until the language's table has loaded, for at most a second. */
export function useTextsReady(): boolean {
  const isShown = useSyncExternalStore(subscribe, () => engine.language === requested);
  const isLate = useElapsed(TEXTS_WAIT_MS);
  return isShown || isLate;
}

export function needsLayoutDirectionChange(): boolean {
  return layoutDirection.isRtl() !== isRTLLanguage(requested);
}

/** Applies the layout direction of the language. If it returns true, the caller reloads the app. */
export function syncLayoutDirection(): boolean {
  if (!needsLayoutDirectionChange()) return false;
  layoutDirection.setRtl(isRTLLanguage(requested));
  return true;
}
