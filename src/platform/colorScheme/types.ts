export type ColorSchemeName = "light" | "dark";

/** Colours that the system draws from the user's wallpaper, by role. */
export type SystemPalettes = Record<ColorSchemeName, Record<string, string>>;

export interface ColorScheme {
  /** What the system asks for now; null where it asks for nothing. */
  getColorScheme: () => ColorSchemeName | null;
  /** Calls whenever the scheme may have changed. Returns the function that ends the subscription. */
  onColorSchemeChange: (listener: () => void) => () => void;
  /** Null on a system without such colours; made from the given colour where it has none just now. */
  readSystemPalettes: (fallbackColor: string) => SystemPalettes | null;
}
