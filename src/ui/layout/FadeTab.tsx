import { useRoute } from "expo-router";
import { useNavigationState } from "expo-router/react-navigation";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useM3Colors } from "@/theme/ThemeContext";
import { useTween } from "@/ui/useTween";
import { NEVER_SCROLLED } from "./neverScrolled";

const FADE = { duration: 200, easing: Easing.inOut(Easing.ease) };

/** True while the screen's tab is selected, also under a full-screen route. */
function useIsCurrentTab(): boolean {
  const { key } = useRoute();
  return useNavigationState(({ routes, index }) => routes[index]?.key === key);
}

/** Fades a tab's screen in and out when the selected tab changes. */
export function FadeTab({ children }: { children: ReactNode }) {
  const colors = useM3Colors();
  const focused = useIsCurrentTab();
  const opacity = useTween(focused ? 1 : 0, FADE);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View style={[styles.fill, NEVER_SCROLLED, { backgroundColor: colors.surface }]}>
      {/* Screens of other tabs stay mounted, hidden from screen readers. */}
      <Animated.View aria-hidden={!focused} style={[styles.fill, fade]}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
