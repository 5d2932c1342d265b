/*
 * Draws each hour as a bar in a faint track with its figure below, inside a `HourStrip` that
 * handles scrolling, hour labels and fades. The height left after both rows of text becomes the
 * track, and each value fills its share of `max`. The caller supplies colours and text, and the
 * remaining props go to the strip unchanged.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { HOURLY_COLUMN_WIDTH } from "@/weather/cards/cardLayout";
import { textColor } from "@/weather/colors";
import { HOUR_LABEL_HEIGHT, HourStrip, type HourStripProps } from "./HourStrip";

const VALUE_HEIGHT = 16;
const BAR_WIDTH = 12;
const MIN_BAR_HEIGHT = 3;
/**
 * The fade sizes are shared with `HourlyLine`, so both charts fade alike.
 */
export const FADE_WIDTH_PX = 24;
export const FADE_RAMP_PX = 20;

/** One point of a chart. */
export interface HourValue {
  startsAt: number;
  value: number;
}

interface Props extends HourStripProps {
  hours: readonly HourValue[];
  /** Value of a full bar. */
  max: number;
  colorFor: (value: number) => string;
  formatValue: (value: number) => string;
  /** Values in the colour of their bar. */
  tintValue?: boolean;
}

export function HourlyBars(props: Props) {
  const { hours, max, colorFor, formatValue, tintValue = false, ...strip } = props;
  const colors = useM3Colors();
  // Has to stay below the hooks, which must run in the same order on every render.
  if (hours.length === 0) return null;
  // A strip 100 px high leaves 100 - 16 - 16 = 68 px; one too low for its text gets 0 instead of a
  // negative height.
  const trackHeight = Math.max(0, strip.height - HOUR_LABEL_HEIGHT - VALUE_HEIGHT);
  return (
    <HourStrip {...strip} hours={hours} fadeWidth={FADE_WIDTH_PX} fadeRamp={FADE_RAMP_PX}>
      {hours.map(({ startsAt, value }, i) => {
        // With `max` 10, a value of 4 fills 0.4 of a 68 px track, about 27 px. Values outside the
        // range are clamped, and a `max` of 0 gives empty bars instead of a division by zero. An
        // empty bar still shows `MIN_BAR_HEIGHT`.
        const share = max > 0 ? Math.min(1, Math.max(0, value / max)) : 0;
        const backgroundColor = colorFor(value);
        const color = tintValue ? textColor(backgroundColor, colors) : colors.onSurface;
        return (
          <View key={startsAt} style={[styles.column, { left: i * HOURLY_COLUMN_WIDTH }]}>
            <View
              style={[
                styles.track,
                { height: trackHeight, backgroundColor: `${colors.onSurface}14` },
              ]}
            >
              <View
                style={[
                  styles.bar,
                  { height: Math.max(MIN_BAR_HEIGHT, share * trackHeight), backgroundColor },
                ]}
              />
            </View>
            <Text numberOfLines={1} allowFontScaling={false} style={[styles.value, { color }]}>
              {formatValue(value)}
            </Text>
          </View>
        );
      })}
    </HourStrip>
  );
}

/**
 * `flex-end` makes bars grow from the bottom of the track, and `overflow` clips them to its
 * rounded ends.
 */
const styles = StyleSheet.create({
  column: { position: "absolute", width: HOURLY_COLUMN_WIDTH, alignItems: "center" },
  track: {
    width: BAR_WIDTH,
    borderRadius: BAR_WIDTH / 2,
    overflow: "hidden",
    justifyContent: "flex-end",
  },
  bar: { width: BAR_WIDTH, borderRadius: BAR_WIDTH / 2 },
  value: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: VALUE_HEIGHT },
});
