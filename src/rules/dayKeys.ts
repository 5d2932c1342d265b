/** Local calendar date, such as "2024-03-07". */
export function localDayKey(ms: number): string {
  return toKey(new Date(ms));
}

/** Calendar arithmetic, so that daylight saving neither skips nor repeats a day. */
export function shiftDayKey(dayKey: string, days: number): string {
  const [year = NaN, month = NaN, day = NaN] = dayKey.split("-").map(Number);
  return toKey(new Date(year, month - 1, day + days));
}

export function msUntilLocalMidnight(ms: number): number {
  const now = new Date(ms);
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime() - ms;
}

/** Start and end of a local day. Comparing with them is faster than a day key for each record. */
export function localDaySpan(ms: number): { fromMs: number; untilMs: number } {
  return { fromMs: new Date(ms).setHours(0, 0, 0, 0), untilMs: ms + msUntilLocalMidnight(ms) };
}

function toKey(date: Date): string {
  const [month, day] = [date.getMonth() + 1, date.getDate()].map((part) =>
    String(part).padStart(2, "0"),
  );
  return `${date.getFullYear()}-${month}-${day}`;
}
