/*
 * Places each hour's figure at a height given by its value and joins neighbouring figures with
 * coloured lines. `seriesOffsets` yields the top of each figure, from which the ends of the lines
 * are computed. The figures report their widths through `onLabelLayout`; a changed width renders
 * the chart again with new segments. Scrolling, hour labels and fades come from `HourStrip`.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import {
  columnCenterX,
  connectingSegments,
  FIGURE_OPTICAL_RISE_RATIO,
  HOURLY_COLUMN_WIDTH,
  seriesOffsets,
} from "@/weather/cards/cardLayout";
import { ConnectingLines, useLabelWidths } from "./ConnectingLines";
import { FADE_RAMP_PX, FADE_WIDTH_PX, type HourValue } from "./HourlyBars";
import { HOUR_LABEL_HEIGHT, HourStrip, type HourStripProps } from "./HourStrip";

const VALUE_FONT_SIZE = 12;
const VALUE_HEIGHT = 16;
const LINE_GAP = 4.08;
const HOUR_MS = 3_600_000;

interface Props extends HourStripProps {
  hours: readonly HourValue[];
  formatValue: (value: number) => string;
  /** Colour of a line, by its change per hour. */
  colorForSlope: (perHour: number) => string;
  /** Values that differ by less don't fill the height. */
  minSpan?: number;
}

/** Line chart with figures as its points; the colour of a line tells its slope. */
export function HourlyLine(props: Props) {
  const { hours, formatValue, colorForSlope, minSpan = 0, ...strip } = props;
  const colors = useM3Colors();
  const { labelWidth, onLabelLayout } = useLabelWidths();
  if (hours.length === 0) return null;
  // The figure's own height is taken off the band because an offset is the top of a figure, not
  // its middle.
  const offsets = seriesOffsets(
    hours.map(({ value }) => value),
    Math.max(0, strip.height - HOUR_LABEL_HEIGHT - VALUE_HEIGHT),
    minSpan,
  );
  // Change per hour from one point to the next, so `from` must not be the last index. A fall from
  // 1012 to 1010 over two hours gives -1. Two points with the same start divide by 1 instead of 0.
  const slope = (from: number) => {
    const [a, b] = [hours[from]!, hours[from + 1]!];
    return (b.value - a.value) / ((b.startsAt - a.startsAt) / HOUR_MS || 1);
  };
  const segments = connectingSegments({
    count: hours.length,
    centerX: columnCenterX,
    // Middle of the text line, raised by a share of the font size so that lines meet the digits at
    // their visual centre.
    centerY: (i) => offsets[i]! + VALUE_HEIGHT / 2 - VALUE_FONT_SIZE * FIGURE_OPTICAL_RISE_RATIO,
    labelWidth,
    gap: LINE_GAP,
  });
  return (
    <HourStrip {...strip} hours={hours} fadeWidth={FADE_WIDTH_PX} fadeRamp={FADE_RAMP_PX}>
      <ConnectingLines segments={segments} colorFrom={(i) => colorForSlope(slope(i))} />
      {hours.map(({ startsAt, value }, i) => (
        <View
          key={startsAt}
          style={[styles.column, { left: i * HOURLY_COLUMN_WIDTH, top: offsets[i] }]}
        >
          <Text
            numberOfLines={1}
            allowFontScaling={false}
            onLayout={onLabelLayout(i)}
            style={[styles.value, { color: colors.onSurface }]}
          >
            {formatValue(value)}
          </Text>
        </View>
      ))}
    </HourStrip>
  );
}

/**
 * `lineHeight` has to equal the `VALUE_HEIGHT` used in the layout above, or lines and figures
 * drift apart.
 */
const styles = StyleSheet.create({
  column: { position: "absolute", width: HOURLY_COLUMN_WIDTH, alignItems: "center" },
  value: { fontFamily: Fonts.semiBold, fontSize: VALUE_FONT_SIZE, lineHeight: VALUE_HEIGHT },
});
