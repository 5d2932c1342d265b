import { useEffect, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, { FadeOut } from "react-native-reanimated";

const FADE = FadeOut.duration(220);
/** A map that takes longer is shown as far as it is. */
const LONGEST_WAIT_MS = 2500;

interface Props {
  color: string;
  isReady: boolean;
}

/** Hides a map until it has a ground. */
export function MapCover({ color, isReady }: Props) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  if (isOver || isReady) return null;
  return <Animated.View exiting={FADE} style={[styles.cover, { backgroundColor: color }]} />;
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
});
