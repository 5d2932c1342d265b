import type { KeepAwake } from "./types";

/** Browsers release the wake lock when the page is hidden, so it is requested again afterwards. */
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
      // The browser can refuse, for example on low battery.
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
