import type { KeepAwake } from "./types";

/**
 * Browsers release the wake lock when the page is hidden, and Safari refuses it until the page has been pressed.
 * iPhones report a click only on controls.
 */
const OCCASIONS = ["visibilitychange", "click", "touchend"];

export const keepAwake: KeepAwake["keepAwake"] = () => {
  let isOver = false;
  let lock: WakeLockSentinel | null = null;

  const isHeld = () => lock !== null && !lock.released;

  async function hold() {
    if (isHeld() || document.visibilityState !== "visible" || !("wakeLock" in navigator)) return;
    try {
      const next = await navigator.wakeLock.request("screen");
      if (isOver || isHeld()) await next.release();
      else lock = next;
    } catch {
      // The browser can refuse, for example on low battery.
    }
  }

  void hold();
  // In the capture phase, since controls stop the propagation of their clicks.
  for (const type of OCCASIONS) document.addEventListener(type, hold, { capture: true });
  return () => {
    isOver = true;
    for (const type of OCCASIONS) document.removeEventListener(type, hold, { capture: true });
    void lock?.release().catch(() => {});
  };
};
