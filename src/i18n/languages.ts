import { getDeviceLocales } from "@/platform/locale";

/** Texts by their keys, in groups. What a table lacks reads in English. */
export interface Table {
  [key: string]: string | Table;
}

interface SupportedLanguage {
  code: string;
  /** The language's own name, as the picker shows it. */
  nativeName: string;
  /** Imports its table, a file of its own; English is part of the app. */
  load?: () => Promise<Table>;
}

const ENGLISH: SupportedLanguage = { code: "en", nativeName: "English" };

export const SUPPORTED_LANGUAGES: readonly SupportedLanguage[] = [
  { code: "ar", nativeName: "العربية" },
  { code: "de", nativeName: "Deutsch" },
  ENGLISH,
  { code: "es", nativeName: "Español (Latinoamérica)" },
  { code: "es-ES", nativeName: "Español (España)" },
  { code: "fr", nativeName: "Français" },
  { code: "it", nativeName: "Italiano" },
  { code: "pl", nativeName: "Polski" },
  { code: "pt", nativeName: "Português" },
  { code: "ja", nativeName: "日本語" },
  { code: "ko", nativeName: "한국어" },
  { code: "ru", nativeName: "Русский" },
  { code: "uk", nativeName: "Українська" },
];

export function isRTLLanguage(code: string): boolean {
  return code === "ar" || code.startsWith("ar-");
}

/** Regions count for Spain alone: its texts differ from the Latin-American ones. */
export function getDeviceLanguageCode(): string {
  const [first] = getDeviceLocales();
  if (!first?.languageCode) return "en";
  return first.languageCode === "es" && first.regionCode === "ES" ? "es-ES" : first.languageCode;
}

/** Those whose texts are there. */
export function offeredLanguages(): readonly SupportedLanguage[] {
  return SUPPORTED_LANGUAGES.filter((language) => language === ENGLISH || language.load);
}

/** Whose texts a wish for this language gets: those of a region stand on those of its language. */
export function spokenLanguageCode(code: string): string {
  const isSpoken = offeredLanguages().some((offered) => `${code}-`.startsWith(`${offered.code}-`));
  return isSpoken ? code : ENGLISH.code;
}

export function resolveSystemLanguage(): SupportedLanguage {
  const code = spokenLanguageCode(getDeviceLanguageCode());
  return offeredLanguages().find((language) => language.code === code) ?? ENGLISH;
}
