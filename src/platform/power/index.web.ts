import type { Power } from "./types";

export type * from "./types";

/** Battery restrictions don't apply to web pages. */
export const getBatteryProblems: Power["getBatteryProblems"] = () => [];
export const getBatteryRestriction: Power["getBatteryRestriction"] = () => "ok";
export const isBatteryOptimized: Power["isBatteryOptimized"] = () => false;
export const fixBatteryRestriction: Power["fixBatteryRestriction"] = async () => false;
export const isPluggedIn: Power["isPluggedIn"] = () => null;
export const readPower: Power["readPower"] = async () => ({});

/** The browser's BatteryManager, which TypeScript's DOM types lack. */
interface BrowserBattery extends EventTarget {
  charging: boolean;
  chargingTime: number;
}

export const watchCharging: Power["watchCharging"] = (listener) => {
  const { getBattery } = navigator as { getBattery?: () => Promise<BrowserBattery> };
  const over = new AbortController();
  const follow = (battery: BrowserBattery) => {
    if (over.signal.aborted) return;
    // Computers without a battery report that they are charging, with a charging time of 0.
    const tell = () => listener(battery.charging && battery.chargingTime > 0);
    for (const change of ["chargingchange", "chargingtimechange"]) {
      battery.addEventListener(change, tell, { signal: over.signal });
    }
    tell();
  };
  getBattery?.call(navigator).then(follow, () => {});
  return () => over.abort();
};
