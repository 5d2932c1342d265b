import type { ImageSourcePropType } from "react-native";

/**
 * The colours of a theme, by role. An "on" role is the colour of text and glyphs drawn on the role
 * of the same name. Palettes are shared by reference and never changed: a palette that needs no
 * change is handed on as the same record.
 */
export interface M3Colors {
  primary: string;
  onPrimary: string;
  primaryContainer: string;
  onPrimaryContainer: string;
  secondary: string;
  onSecondary: string;
  secondaryContainer: string;
  onSecondaryContainer: string;
  tertiary: string;
  onTertiary: string;
  tertiaryContainer: string;
  onTertiaryContainer: string;
  error: string;
  onError: string;
  errorContainer: string;
  onErrorContainer: string;
  background: string;
  onBackground: string;
  surface: string;
  onSurface: string;
  surfaceVariant: string;
  onSurfaceVariant: string;
  outline: string;
  outlineVariant: string;
  inverseSurface: string;
  inverseOnSurface: string;
  inversePrimary: string;
  elevation: Record<"level0" | "level1" | "level2" | "level3" | "level4" | "level5", string>;
  surfaceContainerLowest: string;
  surfaceContainerLow: string;
  surfaceContainer: string;
  surfaceContainerHigh: string;
  surfaceContainerHighest: string;
  /** Meant for a dark background: light status bar, dark blur. */
  dark: boolean;
  /** Only on the night palette. */
  nightMode: boolean;
  amoled?: true;
  /** A border for shapes filled with `secondaryContainer` where that hardly stands out. */
  secondaryOutline?: string;
}

/** The rest of the published role set, which only generated schemes carry. */
type GeneratedRole =
  | "shadow"
  | "scrim"
  | "surfaceDisabled"
  | "onSurfaceDisabled"
  | "backdrop"
  | "surfaceBright"
  | "surfaceDim"
  | "surfaceTint";

/** A scheme as the generator makes it: the flags are added by whoever uses it as a palette. */
export type GeneratedScheme = Omit<M3Colors, "dark" | "nightMode" | "amoled" | "secondaryOutline"> &
  Record<GeneratedRole, string>;

export type SchemeName = "light" | "dark";

/** The decoration of the current theme. */
export interface ThemeEffect {
  /** The texture behind every screen. */
  backgroundImage: ImageSourcePropType | null;
  hasVignette: boolean;
  /** For places that can't show the texture or must cover it. */
  opaqueBackground: string;
}
