import { localDayKey } from "./dayKeys";

/** How many times a day a drawn country can be replaced. */
export const COUNTRY_REDRAWS_PER_DAY = 3;

interface RedrawsUsed {
  /** Day key of the last redraw. */
  redrawsDay: string | null;
  redrawsUsed: number;
}

export function redrawsLeft({ redrawsDay, redrawsUsed }: RedrawsUsed, now: number): number {
  const usedToday = redrawsDay === localDayKey(now) ? redrawsUsed : 0;
  return Math.max(0, COUNTRY_REDRAWS_PER_DAY - usedToday);
}
