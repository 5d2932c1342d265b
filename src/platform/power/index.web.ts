import type { Power } from "./types";

export type * from "./types";

/** A page runs while it is open, whatever the battery does. */
export const getBatteryRestriction: Power["getBatteryRestriction"] = () => "ok";
export const fixBatteryRestriction: Power["fixBatteryRestriction"] = async () => false;
export const isPluggedIn: Power["isPluggedIn"] = () => null;
export const readPower: Power["readPower"] = async () => ({});

/** What browsers tell of the battery, which TypeScript doesn't describe. */
interface BrowserBattery extends EventTarget {
  charging: boolean;
  chargingTime: number;
}

export const watchCharging: Power["watchCharging"] = (listener) => {
  const { getBattery } = navigator as { getBattery?: () => Promise<BrowserBattery> };
  const over = new AbortController();
  const follow = (battery: BrowserBattery) => {
    if (over.signal.aborted) return;
    // A computer without a battery calls itself charged, too.
    const tell = () => listener(battery.charging && battery.chargingTime > 0);
    for (const change of ["chargingchange", "chargingtimechange"]) {
      battery.addEventListener(change, tell, { signal: over.signal });
    }
    tell();
  };
  getBattery?.call(navigator).then(follow, () => {});
  return () => over.abort();
};
