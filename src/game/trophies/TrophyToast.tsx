/*
 * Plays the store's queue of trophy toasts one at a time. TrophyToast picks an entry and mounts a
 * Toast for it, which animates itself in and out and reports through `onDone` after its time or a
 * tap. That calls `dismissTrophyToast` with the entry's key, and once the entry has left the queue
 * the next one gets its turn.
 */
import { useEffect, useEffectEvent } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { labelled } from "@/i18n/listed";
import { isSecondTap } from "@/platform/doubleTap";
import { getTrophyById, type Trophy } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticArrival } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { Text } from "@/ui/text/Text";
import { TrophyBadge } from "./TrophyBadge";

const RISE_MS = 260;
const RISE_PX = 24;
/**
 * Counted from mounting, so it includes the rise: 5000 - 260 leaves 4740 ms at rest, and the toast
 * reports done at 5000 + 200 = 5200 ms.
 */
const SHOWN_MS = 5000;
const SINK_MS = 200;

/** Shows new trophies one after another, over any screen. */
export function TrophyToast() {
  // Entries whose trophy id is unknown are passed over, so they can't block those behind them.
  const first = useAppStore(({ trophyToasts }) =>
    trophyToasts.find(({ trophyId }) => getTrophyById(trophyId)),
  );
  const trophy = first && getTrophyById(first.trophyId);
  if (!trophy) return null;
  // Also the React key: the next entry mounts a new Toast, with its own progress and timers,
  // instead of reusing the old one.
  const { key } = first;
  return (
    <Toast
      key={key}
      trophy={trophy}
      onDone={() => useAppStore.getState().dismissTrophyToast(key)}
    />
  );
}

function Toast({ trophy, onDone }: { trophy: Trophy; onDone: () => void }) {
  const { id, icon } = trophy;
  const t = useT();
  const colors = useM3Colors();
  const bottom = useTabBarClearance() + 12;
  const name = t(`trophies.${id}.name`);
  const criterion = t(`trophies.${id}.criterion`);

  const progress = useSharedValue(0);
  // The parent passes a new `onDone` on each render. The effect event calls the latest one without
  // being a dependency, so a render doesn't restart the timers.
  const done = useEffectEvent(onDone);
  useEffect(() => {
    hapticArrival();
    progress.set(withTiming(1, { duration: RISE_MS, easing: Easing.out(Easing.cubic) }));
    const sink = { duration: SINK_MS, easing: Easing.in(Easing.cubic) };
    const timers = [
      setTimeout(() => progress.set(withTiming(0, sink)), SHOWN_MS),
      setTimeout(() => done(), SHOWN_MS + SINK_MS),
    ];
    // A tap can end the toast early; without this the timers would still fire after unmounting.
    return () => timers.forEach(clearTimeout);
  }, [progress]);
  // At progress 0 the toast is transparent and 24 px low, at 1 opaque and in place; at 0.5 it has
  // half opacity and is 12 px low.
  const rise = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * RISE_PX }],
  }));
  // The band spans the whole width, but `box-none` lets touches beside the pill through to the
  // screen below.
  return (
    <Animated.View pointerEvents="box-none" style={[styles.band, { bottom }, rise]}>
      <Pressable
        role="alert"
        aria-live="polite"
        aria-label={`${labelled(t("trophies.earnedToast"), name)}. ${criterion}`}
        onPress={(event) => isSecondTap(event) || onDone()}
        style={[
          styles.pill,
          { borderColor: colors.primary, backgroundColor: colors.surfaceContainerHigh },
        ]}
      >
        <TrophyBadge icon={icon} size={44} isEarned />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.primary }]}>
            {name}
          </Text>
          <Text numberOfLines={2} style={[styles.criterion, { color: colors.onSurfaceVariant }]}>
            {criterion}
          </Text>
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: {
    position: "absolute",
    start: 0,
    end: 0,
    paddingHorizontal: 16,
    alignItems: "center",
  },
  pill: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    padding: 8,
    paddingEnd: 24,
    borderWidth: 3,
    borderRadius: 36,
    boxShadow: "0 4px 12px rgba(0,0,0,0.18)",
  },
  texts: { flexShrink: 1 },
  name: { fontFamily: Fonts.bold, fontSize: 15, lineHeight: 20 },
  criterion: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
