/*
 * Rounds an age to one unit and picks the translation by it.
 */
import type { Translate } from "@/i18n";
import { ageParts } from "./freshness";

/** An age in short. */
export function agoText(ageMs: number, t: Translate): string {
  const { unit, count } = ageParts(ageMs);
  return t(`rally.age${unit}`, { count });
}
