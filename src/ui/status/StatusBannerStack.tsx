/*
 * Renders one animated banner per issue and pairs it with an invisible timer. The timer, the
 * chevron and a swipe all end in `onCollapse` with the issue's key; the stack removes nothing
 * itself, the owner has to drop the issue from `banners`. Timers exist only while the screen is
 * focused and no screen reader is on, so a banner isn't taken away unseen or while it is read
 * aloud.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent, useReducer } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import Animated, { FadeInUp, FadeOutUp } from "react-native-reanimated";
import { onAppStateChange } from "@/platform/appState";
import { useScreenReader } from "@/ui/useScreenReader";
import { autoCollapseDelayMs } from "./bannerCollapse";
import { StatusBanner } from "./StatusBanner";
import type { StatusIssue } from "./StatusIssue";

const SLIDE_MS = 200;

interface Props {
  banners: readonly StatusIssue[];
  onCollapse: (key: string) => void;
  itemStyle?: StyleProp<ViewStyle>;
  isLive?: boolean;
}

/** A screen's status banners. Each collapses after its reading time. */
export function StatusBannerStack({ banners, onCollapse, itemStyle, isLive }: Props) {
  // Losing focus unmounts the timers, and coming back starts them with the full time. Banners
  // removed meanwhile vanish without an animation.
  const isFocused = useIsFocused();
  const isReadAloud = useScreenReader();
  // Part of each timer's key: level 2 after one return gives "2 1", and any change of it mounts a
  // new timer. A missing level counts as 0.
  const returns = useAppReturns();
  return banners.map((issue) => (
    <Animated.View
      key={issue.key}
      entering={FadeInUp.duration(SLIDE_MS)}
      exiting={isFocused ? FadeOutUp.duration(SLIDE_MS) : undefined}
      style={itemStyle}
    >
      {isFocused && !isReadAloud && (
        <AutoCollapseTimer
          // A new level or a return to the app restarts the timer.
          key={`${issue.level ?? 0} ${returns}`}
          message={issue.message}
          onTimeout={() => onCollapse(issue.key)}
        />
      )}
      <StatusBanner
        severity={issue.severity}
        message={issue.message}
        icon={issue.icon}
        onPress={issue.onPress}
        onLongPress={issue.onLongPress}
        accessibilityLabel={issue.accessibilityLabel}
        isMeasured={issue.isMeasured}
        isLive={isLive}
        onCollapse={() => onCollapse(issue.key)}
      />
    </Animated.View>
  ));
}

/** Timer for the reading time of the message at mount. */
function AutoCollapseTimer({ message, onTimeout }: { message: string; onTimeout: () => void }) {
  // Calls the callback of the latest render, although the effect below runs only at mount.
  const timeout = useEffectEvent(onTimeout);
  const readingMs = useEffectEvent(() => autoCollapseDelayMs(message));
  // The empty dependencies are deliberate in effect: a message that keeps changing its number
  // doesn't push the collapse back each time.
  useEffect(() => {
    const timer = setTimeout(() => timeout(), readingMs());
    return () => clearTimeout(timer);
  }, []);
  return null;
}

/** Counts how often the app has become active. */
function useAppReturns(): number {
  // Starts at 0, and only the change matters: the count is used for nothing but the timers' keys.
  const [returns, count] = useReducer((before: number) => before + 1, 0);
  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state === "active") count();
      }),
    [],
  );
  return returns;
}
