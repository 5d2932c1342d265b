import { localDayKey } from "./dayKeys";

/** How often a day a drawn country may be replaced by another. */
const COUNTRY_REDRAWS_PER_DAY = 3;

interface RedrawsUsed {
  /** The day of the last one. */
  redrawsDay: string | null;
  redrawsUsed: number;
}

export function redrawsLeft({ redrawsDay, redrawsUsed }: RedrawsUsed, now: number): number {
  const usedToday = redrawsDay === localDayKey(now) ? redrawsUsed : 0;
  return Math.max(0, COUNTRY_REDRAWS_PER_DAY - usedToday);
}
