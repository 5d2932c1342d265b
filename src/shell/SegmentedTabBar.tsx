/*
 * Draws the tab bar and connects it to the router. The store decides which tabs are shown and in
 * what order, and the router's state supplies their keys and the focused route. All measures are
 * multiplied by one scale, so the buttons, the gaps and the highlight stay aligned. A press goes
 * to the router first; the highlight moves only when the router's state comes back with another
 * index. The focused tab is also saved in the store.
 */
import type { BottomTabBarProps } from "expo-router/js-tabs";
import { useEffect } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useShallow } from "zustand/react/shallow";
import { i18n, type TextKey, useT } from "@/i18n";
import { DIR } from "@/i18n/direction";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import {
  TAB_BADGE_OFFSET,
  TAB_GAP,
  TAB_ICON_SIZE,
  TAB_PADDING,
  TAB_SIZE,
  tabBarBottomGap,
  tabBarScale,
} from "@/ui/layout/tabMetrics";
import { NotificationDot } from "@/ui/status/NotificationDot";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { useTween } from "@/ui/useTween";
import { type ShownTab, shownTabs, type Tab, TABS } from "./tabs";

/** Extends the touch areas of the buttons into the gaps between them. */
const TOUCH_MARGIN = 4;

/**
 * Starts fast and slows down towards the new tab.
 */
const SLIDE = { duration: 200, easing: Easing.out(Easing.cubic) };

/** Smallest distance of the bar from the sides of a window, such as a page at 200 % zoom. */
const MIN_EDGE = 8;

/** Floating tab bar with a sliding highlight. */
export function SegmentedTabBar({ state, emitter, navigateToTab }: BottomTabBarProps) {
  const colors = useM3Colors();
  const { width, height } = useWindowDimensions();
  const bottom = tabBarBottomGap(useSafeAreaInsets().bottom);

  const focused = state.routes[state.index];
  // The names are compared one by one, so a new array with the same tabs causes no render.
  const shown = useAppStore(useShallow(shownTabs));
  // Keeps the order of the store, not that of the router. A name without a route is dropped,
  // because a press needs the key of a route.
  const tabs = shown.flatMap((name) => {
    const route = state.routes.find((each) => each.name === name);
    return route ? [{ key: route.key, name }] : [];
  });
  // There is one gap fewer than tabs: 4 tabs take 4 sizes, 3 gaps and the padding on both sides.
  const fullWidth = tabs.length * (TAB_SIZE + TAB_GAP) - TAB_GAP + 2 * TAB_PADDING;
  // The tighter of the two limits wins. In a window 320 wide, 304 remain between the edges, so a
  // bar with a full width of 380 gets a scale of at most 0.8.
  const scale = Math.min(tabBarScale(height), (width - 2 * MIN_EDGE) / fullWidth);
  const size = TAB_SIZE * scale;
  const gap = TAB_GAP * scale;
  const padding = TAB_PADDING * scale;
  // If the focused route isn't among the shown tabs, findIndex returns -1, and the highlight rests
  // on the first tab instead of sliding out of the bar.
  const activeIndex = Math.max(
    0,
    tabs.findIndex(({ key }) => key === focused?.key),
  );

  const position = useTween(activeIndex, SLIDE);
  // The highlight is placed at the start edge, which follows the reading direction, but translateX
  // doesn't, so DIR supplies the sign. Index 2 moves it by two sizes and two gaps.
  const highlight = useAnimatedStyle(() => ({
    transform: [{ translateX: position.get() * (size + gap) * DIR }],
  }));

  const focusedTab = tabs.find(({ key }) => key === focused?.key)?.name;
  // Also runs on mount. Nothing is saved for the dev tab, nor while the focused route has no
  // button.
  useEffect(() => {
    if (focusedTab && focusedTab !== "dev") useAppStore.getState().setLastTab(focusedTab);
  }, [focusedTab]);

  // A press on the focused tab gives no haptic, but still emits the event, so that its screen can
  // respond. A listener that prevents the default keeps the router where it is.
  function press(key: string) {
    if (key !== focused?.key) hapticTabSwitch();
    const event = emitter.emit({ type: "tabPress", target: key, canPreventDefault: true });
    if (!event.defaultPrevented) navigateToTab(key);
  }

  // With box-none, touches beside the pill reach the screen below this full-width layer.
  return (
    <View pointerEvents="box-none" style={[styles.layer, { bottom }]}>
      <FrostedGlass style={[styles.pill, { padding, borderRadius: size / 2 + padding }]}>
        <View role="tablist" style={[styles.row, { gap }]}>
          <Animated.View
            aria-hidden
            style={[
              styles.highlight,
              {
                width: size,
                height: size,
                borderRadius: size / 2,
                backgroundColor: colors.primary,
              },
              highlight,
            ]}
          />
          {tabs.map(({ key, name }) => (
            // The router changes the key of a route on the first visit.
            <TabButton
              key={name}
              name={name}
              size={size}
              iconSize={TAB_ICON_SIZE * scale}
              selected={key === focused?.key}
              onPress={() => press(key)}
            />
          ))}
        </View>
      </FrostedGlass>
    </View>
  );
}

interface TabButtonProps {
  name: ShownTab;
  size: number;
  iconSize: number;
  selected: boolean;
  onPress: () => void;
}

function TabButton({ name, size, iconSize, selected, onPress }: TabButtonProps) {
  const t = useT();
  const colors = useM3Colors();
  // Equals the offset times the bar's scale, since size is already TAB_SIZE times that scale.
  const dotOffset = (TAB_BADGE_OFFSET * size) / TAB_SIZE;
  const tab: Tab = TABS[name];
  // The selector yields a boolean, so other store changes don't render the button again.
  const showDot = useAppStore((state) => tab.showDot?.(state) ?? false);
  const key = tab.titleKey ?? (`a11y.tab.${name}` as TextKey);
  // A tab without a translated title is read out by its name: "dev" would become "Dev".
  const label = i18n.exists(key) ? t(key) : name.charAt(0).toUpperCase() + name.slice(1);
  return (
    <PlatformPressable
      accessibilityRole="tab"
      accessibilityState={{ selected }}
      accessibilityLabel={selected ? t("a11y.selected", { label }) : label}
      onPress={onPress}
      hitSlop={TOUCH_MARGIN}
      style={[styles.button, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <FaIcon
        name={tab.icon}
        size={iconSize}
        color={selected ? colors.onPrimary : colors.onSurfaceVariant}
        solid={tab.iconStyle === "solid"}
        brand={tab.iconStyle === "brands"}
      />
      {showDot && <NotificationDot style={[styles.dot, { top: dotOffset, end: dotOffset }]} />}
    </PlatformPressable>
  );
}

/**
 * The highlight is positioned absolutely, so it takes no room in the row. It comes first there, so
 * the icons are drawn over it.
 */
const styles = StyleSheet.create({
  layer: { position: "absolute", start: 0, end: 0, alignItems: "center" },
  pill: { overflow: "hidden" },
  row: { flexDirection: "row" },
  highlight: { position: "absolute", top: 0, start: 0 },
  dot: { position: "absolute" },
  button: { alignItems: "center", justifyContent: "center" },
});
