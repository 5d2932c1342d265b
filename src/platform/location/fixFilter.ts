import type { LocationFix, WatchOptions } from "./types";

const M_PER_DEG = 111_195;
/** Interval for fixes of a phone at rest, so that only a lost signal causes a longer silence. */
const REPEAT_MS = 5000;

/** Distance on a flat surface, accurate enough for the few metres of a distance filter. */
function movedM({ coords: a }: LocationFix, { coords: b }: LocationFix): number {
  const east = (b.longitude - a.longitude) * Math.cos((a.latitude * Math.PI) / 180);
  return Math.hypot(east, b.latitude - a.latitude) * M_PER_DEG;
}

/**
 * Throttles the fixes of a device. A fix that comes too early is delayed, not dropped, unless a
 * newer one replaces it: it may be the last one for a long time.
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
      const intervalMs = hasMoved ? timeIntervalMs : Math.max(timeIntervalMs, REPEAT_MS);
      const waitMs = last.atMs + intervalMs - performance.now();
      if (waitMs <= 0) pass(fix);
      else timer = setTimeout(pass, waitMs, fix);
    },
    stop() {
      clearTimeout(timer);
    },
  };
}
