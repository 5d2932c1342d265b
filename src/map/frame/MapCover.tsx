import { StyleSheet } from "react-native";
import Animated, { FadeOut } from "react-native-reanimated";
import { useElapsed } from "@/lib/useElapsed";

const FADE = FadeOut.duration(220);
/** After this time the map is shown even if its style hasn't loaded. */
const MAX_WAIT_MS = 2500;

interface Props {
  color: string;
  isReady: boolean;
}

/** Covers the map until its style has loaded. */
export function MapCover({ color, isReady }: Props) {
  const isTimedOut = useElapsed(MAX_WAIT_MS);
  if (isTimedOut || isReady) return null;
  return <Animated.View exiting={FADE} style={[styles.cover, { backgroundColor: color }]} />;
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
});
