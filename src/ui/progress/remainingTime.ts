/** Remaining time in ms and as a fraction. */
export function remainingTime(startedAtMs: number, durationMs: number, nowMs: number) {
  const ms = Math.max(0, durationMs - (nowMs - startedAtMs));
  return { ms, fraction: durationMs > 0 ? ms / durationMs : 0 };
}
