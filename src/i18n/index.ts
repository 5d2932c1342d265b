import i18next, { type InitOptions } from "i18next";
import { useEffect, useState, useSyncExternalStore } from "react";
import { layoutDirection } from "@/platform/layoutDirection";
import { untilLoaded } from "@/platform/untilLoaded";
import { IS_RTL } from "./direction";
import { en } from "./en";
import type { TextKey, TextValues, Translate } from "./keys";
import { getDeviceLanguageCode, isRTLLanguage, SUPPORTED_LANGUAGES, type Table } from "./languages";
import { filling, ledFromRight } from "./readingOrder";

export type { TextKey, Translate } from "./keys";

const engine = i18next.createInstance();
const options: InitOptions = {
  resources: { en: { translation: en } },
  lng: "en",
  fallbackLng: "en",
  interpolation: { escapeValue: false },
  // An empty text is a text.
  returnEmptyString: true,
  initAsync: false,
};
void engine.init(options);

/** A new function for each language, so that whatever is computed from it is computed anew. */
function makeTranslate(): Translate {
  const plain = (key: TextKey, values?: TextValues) =>
    engine.t(key, values as Record<string, unknown>) as string;
  if (!IS_RTL) return plain;
  return (key, values) => ledFromRight(plain(key, values && filled(values)));
}

function filled(values: TextValues): TextValues {
  const entries = Object.entries(values).map(([name, value]) => [
    name,
    typeof value === "string" ? filling(value) : value,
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
  /** Whether any table of the active language's chain holds the key. */
  exists: (key: string): boolean => engine.exists(key),
  onLanguageChanged: subscribe,
};

/** The translate function for a component, which draws again when the language changes. */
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

/** The language that was asked for last; its texts follow as soon as their table is there. */
let chosen = "en";
/** A person waits no longer than this for texts in their own language. */
const TEXTS_WAIT_MS = 1000;

/**
 * A language's rarer plural forms, such as that for whole millions, read like its general one. Nothing
 * at all has a form of its own in Arabic only; elsewhere a text for it would hide the right one.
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
 * Switches to the given language, or to the device's for null. One without a table has English texts,
 * but numbers, place search and weather in that language.
 */
export function applyLanguageOverride(code: string | null): void {
  const target = code ?? getDeviceLanguageCode();
  chosen = target;
  // The texts of a region stand on those of its language.
  const loading = SUPPORTED_LANGUAGES.flatMap((language) =>
    `${target}-`.startsWith(`${language.code}-`) &&
    language.load &&
    !engine.hasResourceBundle(language.code, "translation")
      ? [loadTable(language.code, language.load)]
      : [],
  );
  const show = () => {
    if (target === chosen && target !== engine.language) void engine.changeLanguage(target);
  };
  if (loading.length === 0) show();
  else void Promise.all(loading).then(show);
}
applyLanguageOverride(null);

/** False for the moment in which the first screen would show texts that are about to change. */
export function useTextsReady(): boolean {
  const isShown = useSyncExternalStore(subscribe, () => engine.language === chosen);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), TEXTS_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return isShown || isLate;
}

export function needsLayoutDirectionChange(): boolean {
  return layoutDirection.isRtl() !== isRTLLanguage(chosen);
}

/** True after it has changed the platform's direction: the caller then reloads the app. */
export function syncLayoutDirection(): boolean {
  if (!needsLayoutDirectionChange()) return false;
  layoutDirection.setRtl(isRTLLanguage(chosen));
  return true;
}
