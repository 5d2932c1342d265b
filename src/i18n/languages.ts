import { getDeviceLocales } from "@/platform/locale";

/** Texts by key; missing ones fall back to English. */
export interface Table {
  [key: string]: string | Table;
}

interface SupportedLanguage {
  code: string;
  /** Name of the language in the language itself. */
  nativeName: string;
  /** Loads the table; English is bundled with the app. */
  load?: () => Promise<{ default: Table }>;
}

const ENGLISH: SupportedLanguage = { code: "en", nativeName: "English" };

export const SUPPORTED_LANGUAGES: readonly SupportedLanguage[] = [
  { code: "ar", nativeName: "العربية", load: () => import("./tables/ar.json") },
  { code: "de", nativeName: "Deutsch", load: () => import("./tables/de.json") },
  ENGLISH,
  { code: "es", nativeName: "Español (Latinoamérica)", load: () => import("./tables/es.json") },
  { code: "es-ES", nativeName: "Español (España)", load: () => import("./tables/es-ES.json") },
  { code: "fr", nativeName: "Français", load: () => import("./tables/fr.json") },
  { code: "it", nativeName: "Italiano", load: () => import("./tables/it.json") },
  { code: "pl", nativeName: "Polski", load: () => import("./tables/pl.json") },
  { code: "pt", nativeName: "Português", load: () => import("./tables/pt.json") },
  { code: "ja", nativeName: "日本語", load: () => import("./tables/ja.json") },
  { code: "ko", nativeName: "한국어", load: () => import("./tables/ko.json") },
  { code: "ru", nativeName: "Русский", load: () => import("./tables/ru.json") },
  { code: "uk", nativeName: "Українська", load: () => import("./tables/uk.json") },
];

export function isRTLLanguage(code: string): boolean {
  return code === "ar" || code.startsWith("ar-");
}

/** Language code of the device; only Spanish has a regional table. */
export function getDeviceLanguageCode(): string {
  const [first] = getDeviceLocales();
  if (!first?.languageCode) return "en";
  return first.languageCode === "es" && first.regionCode === "ES" ? "es-ES" : first.languageCode;
}

/** The supported language with this code, or else English. */
export const resolveLanguage = (code: string): SupportedLanguage =>
  SUPPORTED_LANGUAGES.find((language) => language.code === code) ?? ENGLISH;

export const resolveSystemLanguage = () => resolveLanguage(getDeviceLanguageCode());
