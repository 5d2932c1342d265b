import { createContext, type ReactNode, useContext } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import type { SharedValue } from "react-native-reanimated";
import { getTimeLocale } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";
import { formatHourLabel } from "@/weather/format";
import { focusScroll, HOUR_WIDTH } from "./geometry";

/**
 * Start of the hour chosen with the slider, as a shared value: strips follow it without rendering.
 * Null outside the sheet.
 */
export const FocusContext = createContext<SharedValue<number> | null>(null);

export const useFocusedHour = () => useContext(FocusContext);

const LABEL_ROW = 16;
/** Between the hour labels and the content. */
const LABEL_GAP = 4;
const FADE_WIDTH = 28;
/** Hidden content over which the edge fade appears, in px. */
const FADE_RAMP = 24;
const MARK_TIMING = { duration: 150 };

interface Props {
  /** The start of each hour, in order. */
  startsAt: readonly number[];
  height: number;
  /** Drawn below the hours, over the whole width. */
  children: (bandHeight: number) => ReactNode;
}

/** Hours side by side. Hidden from screen readers: the card's label tells the content. */
export function HourStrip({ startsAt, height, children }: Props) {
  const colors = useM3Colors();
  const ground = colors.surfaceContainerHighest;
  const scroller = useAnimatedRef<Animated.ScrollView>();
  const offset = useSharedValue(0);
  const viewport = useSharedValue(0);
  const focus = useFocusedHour();
  const width = startsAt.length * HOUR_WIDTH;
  const starts = [...startsAt];

  useAnimatedReaction(
    () => (focus ? starts.indexOf(focus.get()) : -1),
    (index, before) => {
      if (index === before || index < 0) return;
      scrollTo(scroller, focusScroll(index, starts.length, viewport.get()), 0, true);
    },
  );
  const mark = useAnimatedStyle(() => {
    const index = focus ? starts.indexOf(focus.get()) : -1;
    const left = Math.max(0, index) * HOUR_WIDTH;
    return {
      opacity: withTiming(index < 0 ? 0 : 1, MARK_TIMING),
      transform: [{ translateX: withTiming(left, MARK_TIMING) }],
    };
  });
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => offset.set(contentOffset.x));
  const startFade = useAnimatedStyle(() => ({ opacity: Math.min(1, offset.get() / FADE_RAMP) }));
  const endFade = useAnimatedStyle(() => {
    const hidden = width - viewport.get() - offset.get();
    return { opacity: viewport.get() > 0 ? Math.max(0, Math.min(1, hidden / FADE_RAMP)) : 0 };
  });
  return (
    <LeftToRight aria-hidden importantForAccessibility="no-hide-descendants" style={{ height }}>
      <Animated.ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => viewport.set(nativeEvent.layout.width)}
      >
        <View style={{ width, height }}>
          <Animated.View
            style={[styles.mark, { backgroundColor: colors.secondaryContainer }, mark]}
          />
          {startsAt.map((time, i) => (
            <Text
              key={time}
              numberOfLines={1}
              allowFontScaling={false}
              style={[styles.hour, { left: i * HOUR_WIDTH, color: colors.onSurfaceVariant }]}
            >
              {formatHourLabel(time, getTimeLocale())}
            </Text>
          ))}
          <View style={styles.band}>{children(height - LABEL_ROW - LABEL_GAP)}</View>
        </View>
      </Animated.ScrollView>
      <Animated.View style={[styles.fade, { left: 0 }, fadeTo("right", ground), startFade]} />
      <Animated.View style={[styles.fade, { right: 0 }, fadeTo("left", ground), endFade]} />
    </LeftToRight>
  );
}

/** The colour of the card, which goes over into nothing. */
const fadeTo = (side: "left" | "right", color: string) => ({
  backgroundImage: `linear-gradient(to ${side}, ${color}, ${color}00)`,
});

const styles = StyleSheet.create({
  hour: {
    position: "absolute",
    top: 0,
    width: HOUR_WIDTH,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 12,
    lineHeight: LABEL_ROW,
  },
  mark: { position: "absolute", top: 0, bottom: 0, width: HOUR_WIDTH, borderRadius: 12 },
  band: { position: "absolute", top: LABEL_ROW + LABEL_GAP, start: 0, end: 0, bottom: 0 },
  fade: { position: "absolute", top: 0, bottom: 0, width: FADE_WIDTH, pointerEvents: "none" },
});
