/** Colours that the system draws from the user's wallpaper, by role. */
export interface SystemPalettes {
  light: Record<string, string>;
  dark: Record<string, string>;
}
