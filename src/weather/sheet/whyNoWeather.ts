import type { TextKey } from "@/i18n";

/** What to say where there is no weather; null while it is on its way. */
export function whyNoWeather(now: {
  isPending: boolean;
  isPlaceKnown: boolean;
  isDenied: boolean;
}): TextKey | null {
  if (now.isPending) return null;
  if (now.isPlaceKnown) return "weatherCard.offline";
  return now.isDenied ? "navigate.error.deniedTitle" : null;
}
