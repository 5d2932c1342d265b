import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

/** Browsers report languages and regions, but no preferred units. */
export const getDeviceLocales: Locales["getDeviceLocales"] = () =>
  navigator.languages.flatMap((tag) => {
    try {
      const { language, region } = new Intl.Locale(tag);
      return [
        {
          languageCode: language,
          regionCode: region ?? null,
          measurementSystem: null,
          temperatureUnit: null,
        },
      ];
    } catch {
      // Some systems report names such as "C", which are not language tags.
      return [];
    }
  });

export const getHourCycle: Locales["getHourCycle"] = () => undefined;

export const setDocumentLanguage: Locales["setDocumentLanguage"] = (code) => {
  document.documentElement.lang = code;
};
