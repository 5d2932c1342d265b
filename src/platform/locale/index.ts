import { getLocales } from "expo-localization";
// The phone's engine has no plural rules of its own: without them every number would read as in English.
import "intl-pluralrules";
import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

export const getDeviceLocales: Locales["getDeviceLocales"] = getLocales;

/** A phone's screen reader finds the language by itself. */
export const tellLanguage: Locales["tellLanguage"] = () => {};
