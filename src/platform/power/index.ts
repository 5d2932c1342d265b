import {
  addBatteryStateListener,
  BatteryState,
  getBatteryStateAsync,
  getPowerStateAsync,
  isBatteryOptimizationEnabledAsync,
} from "expo-battery";
import { startActivityAsync } from "expo-intent-launcher";
import { APP_PACKAGE } from "@/platform/appInfo";
import { openAppSettings } from "@/platform/links";
import type { Power } from "./types";

export type * from "./types";

const isCharging = (state: BatteryState) =>
  state === BatteryState.CHARGING || state === BatteryState.FULL;

export const readPower: Power["readPower"] = async () => {
  const [state, isOptimized] = await Promise.all([
    getPowerStateAsync().catch(() => null),
    isBatteryOptimizationEnabledAsync().catch(() => false),
  ]);
  const restriction = isOptimized ? "optimized" : "ok";
  if (!state) return { restriction };
  const { batteryLevel, batteryState } = state;
  return {
    restriction,
    ...(batteryLevel >= 0 ? { level: Math.round(batteryLevel * 100) } : {}),
    ...(batteryState === BatteryState.UNKNOWN ? {} : { charging: isCharging(batteryState) }),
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

export const liftRestriction: Power["liftRestriction"] = async () => {
  try {
    await startActivityAsync("android.settings.REQUEST_IGNORE_BATTERY_OPTIMIZATIONS", {
      data: `package:${APP_PACKAGE}`,
    });
  } catch {
    await openAppSettings();
  }
};
