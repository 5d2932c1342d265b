import type { TextKey } from "@/i18n";

/** Why there is no weather; null while it loads. */
export function whyNoWeather(now: {
  isPending: boolean;
  isPlaceKnown: boolean;
  isDenied: boolean;
}): TextKey | null {
  if (now.isPending) return null;
  if (now.isPlaceKnown) return "weatherCard.offline";
  return now.isDenied ? "navigate.error.deniedTitle" : null;
}
