/** One of the languages that the user of the device prefers. */
export interface DeviceLocale {
  /** Such as "es"; null when the device does not tell. */
  languageCode: string | null;
  /** Such as "ES". */
  regionCode: string | null;
  /** Null where only the region can tell. */
  measurementSystem: "metric" | "us" | "uk" | null;
  temperatureUnit: "celsius" | "fahrenheit" | null;
}

export interface Locales {
  /** The most preferred first; read anew at each call. */
  getDeviceLocales: () => DeviceLocale[];
  /** Tells the device's screen reader in which language the app speaks. */
  tellLanguage: (code: string) => void;
}
