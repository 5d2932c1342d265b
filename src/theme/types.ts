import type { ImageSourcePropType } from "react-native";

/**
 * Colours of a theme by Material 3 role. An "on" role is the colour of text and icons on the role of
 * the same name. Palettes are immutable and compared by reference.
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
  /** For a dark background; the status bar is light. */
  dark: boolean;
  /** Only on the night palette. */
  nightMode: boolean;
  amoled?: true;
  /** A border for shapes filled with `secondaryContainer` where that hardly stands out. */
  secondaryOutline?: string;
}

/** Material 3 roles that only generated schemes have. */
type GeneratedRole =
  | "shadow"
  | "scrim"
  | "surfaceDisabled"
  | "onSurfaceDisabled"
  | "backdrop"
  | "surfaceBright"
  | "surfaceDim"
  | "surfaceTint";

/** A generated scheme doesn't have the flags of a palette. */
export type GeneratedScheme = Omit<M3Colors, "dark" | "nightMode" | "amoled" | "secondaryOutline"> &
  Record<GeneratedRole, string>;

export type SchemeName = "light" | "dark";

/** The decoration of the current theme. */
export interface ThemeEffect {
  /** The texture behind every screen. */
  backgroundImage: ImageSourcePropType | null;
  hasVignette: boolean;
  /** Background colour for views that can't be transparent. */
  opaqueBackground: string;
}
