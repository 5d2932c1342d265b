import { useEffect, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { getDisplayCornerRadius } from "@/platform/displayCorners";
import { keepAwake } from "@/platform/keepAwake";
import { useAppStore } from "@/store/appStore";
import { OWN_FADING_LAYER } from "@/ui/surface/ownLayer";
import { useAppActive } from "@/ui/useAppActive";

const GLOW = {
  /** Inner shadows: the halo, the middle, the core and the highlight at the edge. */
  layers: [
    { color: "rgba(229,57,53,0.12)", blurRadius: 96, spreadDistance: 4 },
    { color: "rgba(229,57,53,0.28)", blurRadius: 48, spreadDistance: 2 },
    { color: "rgba(229,57,53,0.9)", blurRadius: 18, spreadDistance: 1 },
    { color: "rgba(255,180,178,0.7)", blurRadius: 5, spreadDistance: 1 },
  ].map((layer) => ({ ...layer, offsetX: 0, offsetY: 0, inset: true })),
  /** Opacities; `frozen` is that without animation. `periodMs` is the time from `min` to `max`. */
  breath: { min: 0.2, max: 1, frozen: 0.85, periodMs: 1500 },
};
const HALF_BREATH = { duration: GLOW.breath.periodMs, easing: Easing.inOut(Easing.ease) };

/** A pulsing red glow along the edge of the screen while a trail is recorded. */
export function RecordingEdgeGlow() {
  const isRecording = useAppStore((state) => state.recordingTrailPinId !== null);
  return isRecording ? <Glow /> : null;
}

function Glow() {
  const isFrozen = [useReducedMotion(), !useAppActive()].includes(true);
  const opacity = useSharedValue(GLOW.breath.min);
  useEffect(() => {
    if (isFrozen) {
      opacity.set(GLOW.breath.frozen);
      return;
    }
    opacity.set(GLOW.breath.min);
    opacity.set(withRepeat(withTiming(GLOW.breath.max, HALF_BREATH), -1, true));
    return () => cancelAnimation(opacity);
  }, [isFrozen, opacity]);
  const [borderRadius, setBorderRadius] = useState(0);
  useEffect(() => {
    void getDisplayCornerRadius().then(({ radius }) => setBorderRadius(radius));
  }, []);
  // In a browser, the recording pauses when the display turns off.
  useEffect(() => (ENDS_WITH_PAGE ? keepAwake() : undefined), []);
  const breathing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      aria-hidden
      // Painting these shadows takes longer than a frame.
      renderToHardwareTextureAndroid
      style={[styles.edge, { borderRadius }, OWN_FADING_LAYER, breathing]}
    />
  );
}

const styles = StyleSheet.create({
  edge: {
    ...StyleSheet.absoluteFill,
    boxShadow: GLOW.layers,
    pointerEvents: "none",
    zIndex: 300,
  },
});
