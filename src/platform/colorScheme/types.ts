export type ColorSchemeName = "light" | "dark";

/** The system's dynamic colours: ARGB numbers by Material 3 role. Some roles are missing. */
export type SystemPalettes = Record<ColorSchemeName, { primary: number; [role: string]: number }>;

export interface ColorScheme {
  /** The current colour scheme of the system; null if it has none. */
  getColorScheme: () => ColorSchemeName | null;
  /** Calls the listener when the scheme may have changed. Returns a function that unsubscribes. */
  onColorSchemeChange: (listener: () => void) => () => void;
  /** Null without dynamic colours: before Android 12, and in browsers. */
  readSystemPalettes: () => SystemPalettes | null;
}
