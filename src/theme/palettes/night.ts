/*
 * Holds a complete palette as a constant, with every required role written out instead of derived
 * from others, and hands it out through one getter.
 */
import type { M3Colors } from "@/theme/types";

/**
 * `secondaryContainer` is so close to `surfaceContainerHigh` that `ensureSecondaryContrast` finds
 * no usable shade and adds `secondaryOutline`, #a01818 from `secondary`.
 */
const NIGHT: M3Colors = {
  primary: "#dc2626",
  onPrimary: "#000000",
  primaryContainer: "#5c1010",
  onPrimaryContainer: "#dc2626",
  secondary: "#a01818",
  onSecondary: "#000000",
  secondaryContainer: "#3d0808",
  onSecondaryContainer: "#dc2626",
  tertiary: "#b91c1c",
  onTertiary: "#000000",
  tertiaryContainer: "#4a0e0e",
  onTertiaryContainer: "#dc2626",
  error: "#dc2626",
  onError: "#000000",
  errorContainer: "#4a0808",
  onErrorContainer: "#dc2626",
  background: "#000000",
  onBackground: "#dc2626",
  surface: "#000000",
  onSurface: "#dc2626",
  surfaceVariant: "#1a0404",
  onSurfaceVariant: "#a01818",
  outline: "#5c1010",
  outlineVariant: "#2d0808",
  inverseSurface: "#dc2626",
  inverseOnSurface: "#000000",
  inversePrimary: "#4a0808",
  elevation: {
    level0: "transparent",
    level1: "#0a0202",
    level2: "#0f0303",
    level3: "#140404",
    level4: "#1a0505",
    level5: "#1f0606",
  },
  surfaceContainerLowest: "#050000",
  surfaceContainerLow: "#0d0202",
  surfaceContainer: "#1a0404",
  surfaceContainerHigh: "#2d0808",
  surfaceContainerHighest: "#3d0e0e",
  dark: true,
  nightMode: true,
};

/** Red on black, which preserves night vision. */
export function getNightPalette(): M3Colors {
  // The same object at each call, so comparisons by reference hold; change a copy, not the result.
  return NIGHT;
}
