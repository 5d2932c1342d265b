/** One of the languages that the user of the device prefers. */
export interface DeviceLocale {
  /** Such as "es"; null if unknown. */
  languageCode: string | null;
  /** Such as "ES". */
  regionCode: string | null;
  /** Null if unknown; the region then decides. */
  measurementSystem: "metric" | "us" | "uk" | null;
  temperatureUnit: "celsius" | "fahrenheit" | null;
}

export interface Locales {
  /** Most preferred first; read again on each call. */
  getDeviceLocales: () => DeviceLocale[];
  /** The device's own setting for clock times; undefined if unknown, and the region then decides. */
  getHourCycle: () => "h12" | "h23" | undefined;
  /** Sets the app's language for screen readers. */
  setDocumentLanguage: (code: string) => void;
}
