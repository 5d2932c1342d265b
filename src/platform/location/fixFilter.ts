import type { LocationFix, WatchOptions } from "./types";

const M_PER_DEG = 111_195;

/** Flat is exact enough for the few metres that a watch asks about. */
function movedM({ coords: a }: LocationFix, { coords: b }: LocationFix): number {
  const east = (b.longitude - a.longitude) * Math.cos((a.latitude * Math.PI) / 180);
  return Math.hypot(east, b.latitude - a.latitude) * M_PER_DEG;
}

/**
 * The distance and time filter that a browser's watch lacks. A fix that comes too early waits for
 * its turn: it may be the last one for a long time.
 */
export function createFixFilter(
  options: Pick<WatchOptions, "distanceIntervalM" | "timeIntervalMs">,
  deliver: (fix: LocationFix) => void,
) {
  let last: { fix: LocationFix; atMs: number } | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function pass(fix: LocationFix) {
    if (last && movedM(last.fix, fix) < options.distanceIntervalM) return;
    last = { fix, atMs: performance.now() };
    deliver(fix);
  }

  return {
    offer(fix: LocationFix) {
      clearTimeout(timer);
      const waitMs = last ? last.atMs + options.timeIntervalMs - performance.now() : 0;
      if (waitMs <= 0) pass(fix);
      else timer = setTimeout(pass, waitMs, fix);
    },
    stop() {
      clearTimeout(timer);
    },
  };
}
