/*
 * Maps a severity to background and text colours, mostly from the theme.
 */
import { useM3Colors } from "@/theme/ThemeContext";
import { useReliableColorScheme } from "@/theme/useReliableColorScheme";
import type { StatusSeverity } from "./StatusIssue";

/** Colours of a banner. The amber of warnings follows the system's colour scheme. */
export function useStatusBannerColors(severity: StatusSeverity): { bg: string; fg: string } {
  const colors = useM3Colors();
  const systemScheme = useReliableColorScheme();
  // Comes first, so that info keeps its neutral colours in night mode too.
  if (severity === "info") return { bg: colors.surfaceContainerHigh, fg: colors.onSurfaceVariant };
  // In night mode warnings share the error colours, and the amber below is not used.
  if (severity === "critical" || colors.nightMode) {
    return { bg: colors.errorContainer, fg: colors.onErrorContainer };
  }
  return systemScheme === "dark"
    ? { bg: "#ffb500", fg: "#000000" }
    : { bg: "#fff4c2", fg: "#6b5000" };
}
