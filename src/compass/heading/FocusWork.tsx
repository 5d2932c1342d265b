/*
 * Turns the focus of the tab into side effects and renders nothing. Focus and power mode choose
 * the sensor interval, and focus also drives the weather, the wake lock and the two callbacks.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent } from "react";
import { keepAwake } from "@/platform/keepAwake";
import { releaseUpdateInterval, requestUpdateInterval } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { useWeatherRefresh } from "@/weather/useWeather";

const RATE_TAG = "compass";
const FOCUSED_INTERVAL_MS = 16;
const SAVER_INTERVAL_MS = 33;
const UNFOCUSED_INTERVAL_MS = 250;
/** The first headings after opening the tab aren't a turn of the user's. */
const ARMING_MS = 1000;

interface Props {
  isAppActive: boolean;
  onLook: (isSeen: boolean) => void;
  onArm: (isArmed: boolean) => void;
}

/** Effects of the tab's focus, in a component of their own to spare the screen a render. */
export function FocusWork({ isAppActive, onLook, onArm }: Props) {
  const isFocused = useIsFocused();
  const hasWeather = useAppStore((state) => state.showWeather);
  useWeatherRefresh(isFocused && hasWeather);
  const isSaving = useAppStore((state) => state.powerMode === "saver");
  const focusedMs = isSaving ? SAVER_INTERVAL_MS : FOCUSED_INTERVAL_MS;
  const intervalMs = isFocused ? focusedMs : UNFOCUSED_INTERVAL_MS;
  useEffect(() => {
    if (isAppActive) requestUpdateInterval(RATE_TAG, intervalMs);
    else releaseUpdateInterval(RATE_TAG);
  }, [isAppActive, intervalMs]);
  // Apart from the effect above, so that a new interval replaces the request without a release in
  // between.
  useEffect(() => () => releaseUpdateInterval(RATE_TAG), []);

  // Effect events call the latest callbacks without being dependencies, so a parent's render
  // doesn't restart the arming delay.
  const look = useEffectEvent(onLook);
  const arm = useEffectEvent(onArm);
  useEffect(() => {
    if (!isFocused) return;
    look(true);
    const timer = setTimeout(() => arm(true), ARMING_MS);
    const letSleep = keepAwake("pellmora-compass");
    // Runs on loss of focus and on unmount. With the timer cleared, a visit of 400 ms never arms.
    return () => {
      look(false);
      clearTimeout(timer);
      arm(false);
      letSleep();
    };
  }, [isFocused]);
  return null;
}
