/*
 * Hands the composed palette and its decoration down the React tree; a missing palette is an
 * error, whereas a missing effect falls back to plain, undecorated defaults.
 */
import { createContext, useContext } from "react";
import type { M3Colors, ThemeEffect } from "./types";

export const ThemeContext = createContext<M3Colors | null>(null);

/** The active palette; the root layout provides it above every screen. */
export function useM3Colors(): M3Colors {
  const colors = useContext(ThemeContext);
  if (!colors) throw new Error("There is no palette outside the root layout");
  return colors;
}

export const ThemeEffectContext = createContext<ThemeEffect>({
  backgroundImage: null,
  hasVignette: false,
  opaqueBackground: "transparent",
});

export function useThemeEffect(): ThemeEffect {
  return useContext(ThemeEffectContext);
}
