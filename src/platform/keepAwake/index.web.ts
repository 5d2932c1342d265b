import type { KeepAwake } from "./types";

/** A browser lets go of the lock whenever the page is hidden. */
export const keepAwake: KeepAwake["keepAwake"] = () => {
  let isOver = false;
  let lock: WakeLockSentinel | null = null;

  async function hold() {
    if (document.visibilityState !== "visible" || !("wakeLock" in navigator)) return;
    try {
      const next = await navigator.wakeLock.request("screen");
      if (isOver) await next.release();
      else lock = next;
    } catch {
      // Refused, as with an empty battery.
    }
  }

  void hold();
  document.addEventListener("visibilitychange", hold);
  return () => {
    isOver = true;
    document.removeEventListener("visibilitychange", hold);
    void lock?.release().catch(() => {});
  };
};
