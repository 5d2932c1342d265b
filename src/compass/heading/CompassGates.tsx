import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent } from "react";
import type { SharedValue } from "react-native-reanimated";
import { keepAwake } from "@/platform/keepAwake";
import { releaseUpdateInterval, requestUpdateInterval } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { useWeatherRefresh } from "@/weather/useWeather";

// Each gate follows the tab's focus in a component of its own, to spare the screen a render.

const COMPASS_RATE_TAG = "compass";
const COMPASS_FOCUSED_INTERVAL_MS = 16;
const COMPASS_SAVER_INTERVAL_MS = 33;
const COMPASS_UNFOCUSED_INTERVAL_MS = 250;
/** The first headings after the tab opens would play haptics without a turn of the phone. */
const ARMING_MS = 1000;

interface HapticsArmGateProps {
  hapticsArmed: SharedValue<boolean>;
  /** Called with the new value: reading the shared one for every sample would be too slow. */
  onArm: (isArmed: boolean) => void;
}

/** Arms the dial's haptics one second after the tab gains focus. */
export function HapticsArmGate({ hapticsArmed, onArm }: HapticsArmGateProps) {
  const isFocused = useIsFocused();
  const arm = useEffectEvent((isArmed: boolean) => {
    hapticsArmed.set(isArmed);
    onArm(isArmed);
  });
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => arm(true), ARMING_MS);
    return () => {
      clearTimeout(timer);
      arm(false);
    };
  }, [isFocused]);
  return null;
}

/** Keeps the screen awake while the tab has focus. */
export function CompassKeepAwakeGate() {
  const isFocused = useIsFocused();
  useEffect(() => (isFocused ? keepAwake() : undefined), [isFocused]);
  return null;
}

/** Refreshes the weather while the tab has focus. */
export function WeatherRefreshGate() {
  useWeatherRefresh(useIsFocused());
  return null;
}

interface CompassSensorRateGateProps {
  isAppActive: boolean;
  onFocusChange: (isFocused: boolean) => void;
}

/** Slows the heading down while another tab has focus. */
export function CompassSensorRateGate({ isAppActive, onFocusChange }: CompassSensorRateGateProps) {
  const isFocused = useIsFocused();
  const isSaving = useAppStore((state) => state.powerMode === "saver");
  const focusedMs = isSaving ? COMPASS_SAVER_INTERVAL_MS : COMPASS_FOCUSED_INTERVAL_MS;
  const intervalMs = isFocused ? focusedMs : COMPASS_UNFOCUSED_INTERVAL_MS;
  useEffect(() => {
    if (isAppActive) requestUpdateInterval(COMPASS_RATE_TAG, intervalMs);
    else releaseUpdateInterval(COMPASS_RATE_TAG);
  }, [isAppActive, intervalMs]);
  useEffect(() => () => releaseUpdateInterval(COMPASS_RATE_TAG), []);

  const tell = useEffectEvent(onFocusChange);
  useEffect(() => tell(isFocused), [isFocused]);
  return null;
}
