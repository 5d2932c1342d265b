import type { LocationFix, WatchOptions } from "./types";

const M_PER_DEG = 111_195;
/** After this long a phone that hasn't moved is heard all the same: only then is silence a lost signal. */
const STILL_THERE_MS = 5000;

/** Flat is exact enough for the few metres that a watch asks about. */
function movedM({ coords: a }: LocationFix, { coords: b }: LocationFix): number {
  const east = (b.longitude - a.longitude) * Math.cos((a.latitude * Math.PI) / 180);
  return Math.hypot(east, b.latitude - a.latitude) * M_PER_DEG;
}

/**
 * Thins out the fixes of a device. One that comes too early waits for its turn: it may be the last
 * one for a long time.
 */
export function createFixFilter(
  { distanceIntervalM, timeIntervalMs }: Pick<WatchOptions, "distanceIntervalM" | "timeIntervalMs">,
  deliver: (fix: LocationFix) => void,
) {
  let last: { fix: LocationFix; atMs: number } | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function pass(fix: LocationFix) {
    last = { fix, atMs: performance.now() };
    deliver(fix);
  }

  return {
    offer(fix: LocationFix) {
      clearTimeout(timer);
      if (!last) return pass(fix);
      const hasMoved = movedM(last.fix, fix) >= distanceIntervalM;
      const intervalMs = hasMoved ? timeIntervalMs : Math.max(timeIntervalMs, STILL_THERE_MS);
      const waitMs = last.atMs + intervalMs - performance.now();
      if (waitMs <= 0) pass(fix);
      else timer = setTimeout(pass, waitMs, fix);
    },
    stop() {
      clearTimeout(timer);
    },
  };
}
