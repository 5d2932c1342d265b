import type { Locales } from "./types";

export type { DeviceLocale } from "./types";

/** A browser knows languages and regions, but no preferred units. */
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
      // Some systems hand on names such as "C" that are no language tags.
      return [];
    }
  });

export const tellLanguage: Locales["tellLanguage"] = (code) => {
  document.documentElement.lang = code;
};
