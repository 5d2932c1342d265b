import { useEffect } from "react";
import { Platform, StyleSheet } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { DISPLAY_CORNER_RADIUS_PX } from "@/platform/displayCorners";
import { useAppStore } from "@/store/appStore";
import { useAppActive } from "@/ui/useAppActive";

/** Opacity at the ends of a breath, and while nothing may move. */
const BREATH = { min: 0.2, max: 1, frozen: 0.85 };
const HALF_BREATH = { duration: 1500, easing: Easing.inOut(Easing.ease) };

/** From a wide halo to the bright line at the very edge. */
const LAYERS = [
  { color: "rgba(229,57,53,0.12)", blurRadius: 96, spreadDistance: 4 },
  { color: "rgba(229,57,53,0.28)", blurRadius: 48, spreadDistance: 2 },
  { color: "rgba(229,57,53,0.9)", blurRadius: 18, spreadDistance: 1 },
  { color: "rgba(255,180,178,0.7)", blurRadius: 5, spreadDistance: 1 },
].map((layer) => ({ ...layer, offsetX: 0, offsetY: 0, inset: true }));

/** A layer of its own in browsers: painting these shadows takes longer than a frame. */
const OWN_LAYER = Platform.OS === "web" ? ({ willChange: "opacity" } as object) : null;

/** A red light that breathes along the edge of the screen for as long as a trail is recorded. */
export function RecordingEdgeGlow() {
  const isRecording = useAppStore((state) => state.recordingTrailPinId !== null);
  return isRecording ? <Glow /> : null;
}

function Glow() {
  const isStill = [useReducedMotion(), !useAppActive()].includes(true);
  const opacity = useSharedValue(BREATH.min);
  useEffect(() => {
    if (isStill) {
      opacity.set(BREATH.frozen);
      return;
    }
    opacity.set(BREATH.min);
    opacity.set(withRepeat(withTiming(BREATH.max, HALF_BREATH), -1, true));
    return () => cancelAnimation(opacity);
  }, [isStill, opacity]);
  const breathing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.edge, OWN_LAYER, breathing]}
    />
  );
}

const styles = StyleSheet.create({
  edge: {
    ...StyleSheet.absoluteFill,
    borderRadius: DISPLAY_CORNER_RADIUS_PX,
    boxShadow: LAYERS,
    pointerEvents: "none",
    zIndex: 300,
  },
});
