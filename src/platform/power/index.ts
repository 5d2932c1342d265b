import { BatteryState, getPowerStateAsync, isBatteryOptimizationEnabledAsync } from "expo-battery";
import type { Power } from "./types";

export type * from "./types";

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
    ...(batteryState === BatteryState.UNKNOWN
      ? {}
      : { charging: [BatteryState.CHARGING, BatteryState.FULL].includes(batteryState) }),
  };
};
