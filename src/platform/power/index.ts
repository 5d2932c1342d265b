import { requireOptionalNativeModule } from "expo";
import {
  addBatteryStateListener,
  BatteryState,
  getBatteryStateAsync,
  getPowerStateAsync,
} from "expo-battery";
import { startActivityAsync } from "expo-intent-launcher";
import { APP_PACKAGE } from "@/platform/appInfo";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { openAppSettings } from "@/platform/links";
import type { BatteryRestriction, Power } from "./types";

export type * from "./types";

interface BackgroundWorkModule {
  isBackgroundRestricted: () => boolean;
  isIgnoringBatteryOptimizations: () => boolean;
  isLocationOffWithScreen: () => boolean;
  isPluggedIn: () => boolean | null;
}

/** From modules/phone. No published package reports whether background work is blocked. */
const phone = requireOptionalNativeModule<BackgroundWorkModule>("PellmoraBackgroundWork");

function readRestriction(): BatteryRestriction {
  if (phone?.isBackgroundRestricted()) return "restricted";
  return phone?.isIgnoringBatteryOptimizations() === false ? "optimized" : "ok";
}

/** The value that `read` returns, or the fallback when it throws. */
function orElse<Value>(read: () => Value, fallback: Value): Value {
  try {
    return read();
  } catch {
    return fallback;
  }
}

export const getBatteryRestriction: Power["getBatteryRestriction"] = () =>
  orElse(readRestriction, "ok");

export const isBatteryOptimized: Power["isBatteryOptimized"] = () =>
  getBatteryRestriction() !== "ok";

export const isLocationOffWithScreen: Power["isLocationOffWithScreen"] = () =>
  orElse(() => phone?.isLocationOffWithScreen() ?? false, false);

export const isPluggedIn: Power["isPluggedIn"] = () =>
  orElse(() => phone?.isPluggedIn() ?? null, null);

export const fixBatteryRestriction: Power["fixBatteryRestriction"] = async (restriction) => {
  if (restriction === "restricted") return openAppSettings();
  ignoreSecondTap();
  try {
    await startActivityAsync("android.settings.REQUEST_IGNORE_BATTERY_OPTIMIZATIONS", {
      data: `package:${APP_PACKAGE}`,
    });
    return true;
  } catch {
    // Some phones lack this dialog; the app's settings page leads to the same setting.
    return openAppSettings();
  }
};

const isCharging = (state: BatteryState) =>
  state === BatteryState.CHARGING || state === BatteryState.FULL;

export const readPower: Power["readPower"] = async () => {
  const state = await getPowerStateAsync().catch(() => null);
  const batteryState = state?.batteryState ?? BatteryState.UNKNOWN;
  const charging =
    isPluggedIn() ?? (batteryState === BatteryState.UNKNOWN ? null : isCharging(batteryState));
  return {
    ...(state && state.batteryLevel >= 0 ? { level: Math.round(state.batteryLevel * 100) } : {}),
    ...(charging === null ? {} : { charging }),
  };
};

export const watchCharging: Power["watchCharging"] = (listener) => {
  let isOver = false;
  const tell = (state: BatteryState) => {
    if (!isOver) listener(isCharging(state));
  };
  const subscription = addBatteryStateListener(({ batteryState }) => tell(batteryState));
  getBatteryStateAsync().then(tell, () => {});
  return () => {
    isOver = true;
    subscription.remove();
  };
};
