/*
 * Draws hours as columns of equal width in a horizontal scroller and keeps several strips at the
 * same time of day. The offset lives in the shared value `scrollX`, from which the edge fades, the
 * focus marker and the swipe position are derived without rendering again. The strip that is
 * touched or pointed at claims the swipe in `SwipeContext` and publishes the time at its left
 * edge; the others turn that time into an offset of their own. When `focusAt` or `hours` changes,
 * a strip with a focused hour clears the swipe and scrolls there.
 */
import { type ReactNode, useContext, useEffect, useEffectEvent, useId } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  scrollTo,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";
import {
  columnCenterX,
  focusScrollOffset,
  HOURLY_COLUMN_WIDTH,
  indexOfHour,
} from "@/weather/cards/cardLayout";
import { formatHourLabel } from "@/weather/format";
import { SwipeContext } from "./swipes";

/** Height of the row of hour labels above the content. */
export const HOUR_LABEL_HEIGHT = 16;
const HOUR_MS = 3_600_000;

export interface HourStripProps {
  height: number;
  timeLocale: string | undefined;
  /** Colour behind the strip; the edges fade into it if it is "#" and six digits. */
  fadeTo: string;
  /** Start of the hour to scroll to. */
  focusAt?: number | null;
}

interface Props extends HourStripProps {
  hours: readonly { startsAt: number }[];
  fadeWidth: number;
  /** A fade is opaque once this much content is hidden behind it, in px. */
  fadeRamp: number;
  /** Receives the centre of the focused hour; NaN while it is out of view. */
  focusMarkerX?: SharedValue<number> | undefined;
  /** The strip's left edge, in the coordinates of `focusMarkerX`. */
  focusMarkerOriginX?: number;
  /** Drawn below the hour labels. */
  children: ReactNode;
}

/** Hours side by side. Hidden from screen readers: a label around it tells the content. */
export function HourStrip({
  hours,
  height,
  timeLocale,
  fadeTo,
  fadeWidth,
  fadeRamp,
  focusAt = null,
  focusMarkerX,
  focusMarkerOriginX = 0,
  children,
}: Props) {
  const colors = useM3Colors();
  const scroller = useAnimatedRef<Animated.ScrollView>();
  const scrollX = useSharedValue(0);
  const viewportWidth = useSharedValue(0);
  const contentWidth = hours.length * HOURLY_COLUMN_WIDTH;

  const swipe = useContext(SwipeContext);
  const stripId = useId();
  const firstAt = hours[0]?.startsAt ?? 0;
  const onScroll = useAnimatedScrollHandler(({ contentOffset: { x } }) => {
    scrollX.set(x);
    // Only the holder of the swipe publishes. A following strip gets scroll events from its own
    // `scrollTo` as well, and without this check it would take the swipe over.
    if (swipe?.get()?.stripId !== stripId) return;
    // With a first hour of 12:00, an offset of one and a half columns gives 13:30.
    swipe.set({ stripId, leftEdgeAt: firstAt + (x / HOURLY_COLUMN_WIDTH) * HOUR_MS });
  });
  useAnimatedReaction(
    () => swipe?.get() ?? null,
    (current) => {
      if (!current || current.stripId === stripId) return;
      // Inverse of the formula in `onScroll`. Sharing a time instead of pixels lines up strips
      // whose first hours differ: one that starts an hour later scrolls one column less.
      const x = ((current.leftEdgeAt - firstAt) / HOUR_MS) * HOURLY_COLUMN_WIDTH;
      scrollTo(scroller, x, 0, false);
    },
  );
  const beginSwipe = () =>
    swipe?.set({
      stripId,
      leftEdgeAt: firstAt + (scrollX.get() / HOURLY_COLUMN_WIDTH) * HOUR_MS,
    });

  // An ordinary mouse has only a vertical wheel. `ViewProps` lacks this event, which only browsers send.
  const wheel = {
    onWheel({ deltaX, deltaY }: { deltaX: number; deltaY: number }) {
      // The browser already scrolls the strip for horizontal wheel movement; handling it here too
      // would move it twice.
      if (deltaX !== 0) return;
      scroller.current?.scrollTo({ x: scrollX.get() + deltaY, animated: false });
    },
  };

  const focusIndex = focusAt === null ? null : indexOfHour(hours, focusAt);
  // An effect event reads the latest index and viewport width without making them dependencies, so
  // a new measurement alone doesn't scroll the strip.
  const scrollToFocus = useEffectEvent(() => {
    if (focusIndex === null) return;
    // Must come before the scroll: if this strip still held the swipe, each step of the animation
    // would be published and pull the other strips along.
    swipe?.set(null);
    const x = focusScrollOffset({
      index: focusIndex,
      count: hours.length,
      columnWidth: HOURLY_COLUMN_WIDTH,
      viewportWidth: viewportWidth.get(),
    });
    scroller.current?.scrollTo({ x, animated: true });
  });
  useEffect(() => scrollToFocus(), [focusAt, hours]);

  // NaN fails both comparisons in the reaction below, so a missing focus ends up as NaN in the
  // marker too.
  const focusX = focusIndex === null ? NaN : columnCenterX(focusIndex);
  useAnimatedReaction(
    () => {
      // With `focusX` 200, an offset of 150 and an origin of 16, the marker is at 66.
      const x = focusX - scrollX.get();
      return x >= 0 && x <= viewportWidth.get() ? focusMarkerOriginX + x : NaN;
    },
    (x) => focusMarkerX?.set(x),
  );
  // Clears the marker on unmount, since the shared value belongs to the parent and outlives the
  // strip.
  useEffect(() => () => focusMarkerX?.set(NaN), [focusMarkerX]);

  const leftFade = useAnimatedStyle(() => ({ opacity: Math.min(1, scrollX.get() / fadeRamp) }));
  const rightFade = useAnimatedStyle(() => {
    const hidden = contentWidth - viewportWidth.get() - scrollX.get();
    // Until the first layout the width is 0 and all content would count as hidden, so the fade
    // waits for it.
    return { opacity: viewportWidth.get() > 0 ? Math.max(0, Math.min(1, hidden / fadeRamp)) : 0 };
  });
  // `fadeFrom` appends "00" as alpha, which gives a valid colour only after six hex digits.
  const canFade = /^#[0-9a-f]{6}$/i.test(fadeTo);
  return (
    <LeftToRight
      aria-hidden
      onTouchStart={beginSwipe}
      // A mouse wheel scrolls without a touch.
      onPointerEnter={beginSwipe}
      {...wheel}
      style={{ height }}
    >
      <Animated.ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => viewportWidth.set(nativeEvent.layout.width)}
      >
        <View style={{ width: contentWidth, height }}>
          {hours.map(({ startsAt }, i) => (
            <Text
              key={startsAt}
              numberOfLines={1}
              allowFontScaling={false}
              style={[
                styles.hour,
                { left: i * HOURLY_COLUMN_WIDTH, color: colors.onSurfaceVariant },
              ]}
            >
              {formatHourLabel(startsAt, timeLocale)}
            </Text>
          ))}
          <View style={styles.content}>{children}</View>
        </View>
      </Animated.ScrollView>
      {canFade && (
        <>
          <Animated.View style={[styles.fade, fadeFrom("left", fadeTo, fadeWidth), leftFade]} />
          <Animated.View style={[styles.fade, fadeFrom("right", fadeTo, fadeWidth), rightFade]} />
        </>
      )}
    </LeftToRight>
  );
}

/**
 * The gradient runs towards `side`: transparent over the content, opaque at the strip's edge.
 */
const fadeFrom = (side: "left" | "right", color: string, width: number) => ({
  [side]: 0,
  width,
  backgroundImage: `linear-gradient(to ${side}, ${color}00, ${color})`,
});

const styles = StyleSheet.create({
  hour: {
    position: "absolute",
    top: 0,
    width: HOURLY_COLUMN_WIDTH,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 12,
    lineHeight: HOUR_LABEL_HEIGHT,
  },
  content: { position: "absolute", top: HOUR_LABEL_HEIGHT, start: 0, end: 0, bottom: 0 },
  fade: { position: "absolute", top: 0, bottom: 0, pointerEvents: "none" },
});
