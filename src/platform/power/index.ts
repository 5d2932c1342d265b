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
import { openAndroidSettings, openAppSettings } from "@/platform/links";
import type { BatteryProblem, Power } from "./types";

export type * from "./types";

interface BackgroundWorkModule {
  isBackgroundRestricted: () => boolean;
  isIgnoringBatteryOptimizations: () => boolean;
  isLocationOffWithScreen: () => boolean;
  isPluggedIn: () => boolean | null;
}

/** From modules/phone. No published package reports whether background work is blocked. */
const phone = requireOptionalNativeModule<BackgroundWorkModule>("PellmoraBackgroundWork");

function readProblems(): BatteryProblem[] {
  const problems: BatteryProblem[] = [];
  if (phone?.isBackgroundRestricted()) problems.push("restricted");
  if (phone?.isLocationOffWithScreen()) problems.push("saver");
  if (phone?.isIgnoringBatteryOptimizations() === false) problems.push("optimized");
  return problems;
}

/** The value that `read` returns, or the fallback when it throws. */
function orElse<Value>(read: () => Value, fallback: Value): Value {
  try {
    return read();
  } catch {
    return fallback;
  }
}

export const getBatteryProblems: Power["getBatteryProblems"] = () => orElse(readProblems, []);

export const getBatteryRestriction: Power["getBatteryRestriction"] = () =>
  getBatteryProblems()[0] ?? "ok";

export const isBatteryOptimized: Power["isBatteryOptimized"] = () =>
  getBatteryRestriction() !== "ok";

export const isPluggedIn: Power["isPluggedIn"] = () =>
  orElse(() => phone?.isPluggedIn() ?? null, null);

export const fixBatteryRestriction: Power["fixBatteryRestriction"] = async (restriction) => {
  if (restriction === "restricted") return openAppSettings();
  if (restriction === "saver") {
    return openAndroidSettings("android.settings.BATTERY_SAVER_SETTINGS");
  }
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
