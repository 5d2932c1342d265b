/*
 * Feeds the fixes of a recorded log into the store in place of the phone's position, paced as they
 * were recorded. The store field that names the log drives everything: a new name stops the
 * running replay before the next one starts. When the fixes run out, the replay sets that field to
 * null, and the same subscription then stops it.
 */
import { stampWithDeviceTime } from "@/location/positionAge";
import { useAppStore } from "@/store/appStore";
import { fixesOf, fromLogFix } from "./lines";
import { readGpsLog } from "./logs";

/** Replays a log's fixes with their original timing; returns a function that stops it. */
function replay(name: string): () => void {
  let isOver = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function begin() {
    const lines = await readGpsLog(name).catch((error: unknown) => {
      console.warn("[gps-replay] could not read", name, error);
      return [];
    });
    if (isOver) return;
    const fixes = fixesOf(lines);
    // Shift from recorded time to now: a first `rt` of 1000 read at 5000 gives 4000, so a fix with
    // `rt` 3000 is due at 7000.
    const laterMs = Date.now() - (fixes[0]?.rt ?? 0);

    function play(next: number) {
      for (let index = next; !isOver; index++) {
        const fix = fixes[index];
        if (!fix) return useAppStore.getState().setDevGpsReplayFile(null);
        const waitMs = fix.rt + laterMs - Date.now();
        if (waitMs > 0) {
          // The timer comes back to the same index, and each wait is worked out from the clock, so
          // delays don't add up.
          timer = setTimeout(play, waitMs, index);
          return;
        }
        useAppStore.getState().setSharedUserLocation(stampWithDeviceTime(fromLogFix(fix, laterMs)));
      }
    }
    play(0);
  }
  useAppStore.getState().setLocationLockFailed(false);
  void begin();
  return () => {
    isOver = true;
    clearTimeout(timer);
  };
}

/**
 * Replays the log named by `devGpsReplayFile` in place of live fixes; returns a function that stops
 * it.
 */
export function startGpsReplay(): () => void {
  let stop = () => {};
  function follow(name: string | null) {
    stop();
    stop = name === null ? () => {} : replay(name);
  }
  const stopFollowing = useAppStore.subscribe((state) => state.devGpsReplayFile, follow, {
    fireImmediately: true,
  });
  return () => {
    stopFollowing();
    follow(null);
  };
}
