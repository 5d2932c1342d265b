import { getLocales } from "expo-localization";
import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

export const getDeviceLocales: Locales["getDeviceLocales"] = getLocales;

/** A phone's screen reader finds the language by itself. */
export const tellLanguage: Locales["tellLanguage"] = () => {};
