/** A clock that has been set back tells nothing of what lies ahead of it now: that counts as long ago. */
export function msSince(at: number): number {
  const ms = Date.now() - at;
  return ms < 0 ? Infinity : ms;
}
