/*
 * Animates a tab's opacity with its focus. The effect starts a timed change of a shared value, and
 * the animated style reads that value, so a fade needs no render for each frame.
 */
import { useIsFocused } from "expo-router/react-navigation";
import type { ReactNode } from "react";
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useM3Colors } from "@/theme/ThemeContext";

const FADE_MS = 200;

/** Fades a tab's screen in and out over the surface colour as its tab gains and loses focus. */
export function FadeTab({ children }: { children: ReactNode }) {
  const colors = useM3Colors();
  const focused = useIsFocused();
  // Starts at the final value for the current focus, so a tab mounted with focus is visible
  // without fading in.
  const opacity = useSharedValue(focused ? 1 : 0);
  useEffect(() => {
    opacity.set(
      withTiming(focused ? 1 : 0, { duration: FADE_MS, easing: Easing.inOut(Easing.ease) }),
    );
  }, [focused, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // The outer view stays opaque, so a faded screen reveals the surface colour and not what lies
  // behind.
  return (
    <View style={[styles.fill, { backgroundColor: colors.surface }]}>
      <Animated.View style={[styles.fill, fade]}>{children}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
