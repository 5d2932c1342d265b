/** Infinity for a time in the future, which means that the clock was set back. */
export function msSince(at: number): number {
  const ms = Date.now() - at;
  return ms < 0 ? Infinity : ms;
}
