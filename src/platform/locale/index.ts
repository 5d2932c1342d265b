import { getCalendars, getLocales } from "expo-localization";
// Polyfill: the phone's JavaScript engine has no plural rules, so all languages would use English
// ones.
import "intl-pluralrules";
import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

export const getDeviceLocales: Locales["getDeviceLocales"] = getLocales;

export const getHourCycle: Locales["getHourCycle"] = () =>
  getCalendars()[0].uses24hourClock ? "h23" : "h12";

/** Not needed on phones: the screen reader detects the language itself. */
export const setDocumentLanguage: Locales["setDocumentLanguage"] = () => {};
