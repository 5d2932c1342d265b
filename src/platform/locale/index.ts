import { getLocales } from "expo-localization";
// Polyfill: the phone's JavaScript engine has no plural rules, so all languages would use English
// ones.
import "intl-pluralrules";
import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

export const getDeviceLocales: Locales["getDeviceLocales"] = getLocales;

/** Not needed on phones: the screen reader detects the language itself. */
export const setDocumentLanguage: Locales["setDocumentLanguage"] = () => {};
