export type ColorSchemeName = "light" | "dark";

/** The system's dynamic colours, by role. */
export type SystemPalettes = Record<ColorSchemeName, Record<string, string>>;

export interface ColorScheme {
  /** The current colour scheme of the system; null if it has none. */
  getColorScheme: () => ColorSchemeName | null;
  /** Calls the listener when the scheme may have changed. Returns a function that unsubscribes. */
  onColorSchemeChange: (listener: () => void) => () => void;
  /** Null without support for dynamic colours; generated from the fallback colour if the system has none. */
  readSystemPalettes: (fallbackColor: string) => SystemPalettes | null;
}
