import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";

const DOUBLE_TAP_MS = 300;

/** Takes the second tap of a double tap on whatever brought up what it lies over. */
export function DoubleTapShield() {
  const [isUp, setIsUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsUp(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <View aria-hidden style={StyleSheet.absoluteFill} />;
}
