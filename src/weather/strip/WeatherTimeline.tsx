/*
 * Shows a glyph and a temperature per hour, higher or lower with the temperature, above a row of
 * rain chances. Glyph and figure move as one block; the lines between the figures are computed
 * from the block's offset and the measured label widths. A sunrise or sunset is marked by a
 * vertical line at its interpolated position. `HourStrip` does the scrolling and receives the
 * focus props untouched.
 */
import { StyleSheet, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { TemperatureUnit } from "@/geo/units";
import type { WeatherHour } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import {
  columnCenterX,
  connectingSegments,
  FIGURE_OPTICAL_RISE_RATIO,
  HOURLY_COLUMN_WIDTH,
  seriesOffsets,
} from "@/weather/cards/cardLayout";
import { precipColor, temperatureColor, textColor } from "@/weather/colors";
import { formatPrecipChance, formatTemperature } from "@/weather/format";
import { WeatherGlyph } from "@/weather/WeatherGlyph";
import { ConnectingLines, useLabelWidths } from "./ConnectingLines";
import { HOUR_LABEL_HEIGHT, HourStrip, type HourStripProps } from "./HourStrip";

const GLYPH_SIZE = 20;
const TEMPERATURE_FONT_SIZE = 15;
const TEMPERATURE_HEIGHT = 20;
/**
 * Glyph and temperature together, 40 px; this is the part of the plot that offsets can't use.
 */
const BLOCK_HEIGHT = GLYPH_SIZE + TEMPERATURE_HEIGHT;
const PRECIP_HEIGHT = 16;
const LINE_GAP = 5.1;
const FADE_WIDTH_PX = 28;
const FADE_RAMP_PX = 24;
/** Smaller chances of rain aren't shown. */
const MIN_PRECIP_CHANCE = 0.15;

/** Time of a sunrise or sunset. */
export interface Milestone {
  at: number;
}

interface Props extends HourStripProps {
  hours: readonly WeatherHour[];
  temperatureUnit: TemperatureUnit;
  milestone?: Milestone | null;
  /**
   * Passed on to `HourStrip` with the rest of the props, which writes the focused hour's position
   * into it.
   */
  focusMarkerX?: SharedValue<number> | undefined;
  focusMarkerOriginX?: number;
}

/** Position of a time between the centres of the first and the last column; null outside them. */
function timeX(hours: readonly WeatherHour[], at: number): number | null {
  // Callers must pass at least one hour; the component returns before this when there are none.
  const [first, last] = [hours[0]!.startsAt, hours.at(-1)!.startsAt];
  // A single hour has no span, and dividing by it below would give NaN.
  if (hours.length < 2 || at < first || at > last) return null;
  // Twelve hourly columns span 11 hours, so a time 2.5 hours after the first start has the
  // fractional index 2.5. This relies on evenly spaced hours, as only the first and last start are
  // used.
  return columnCenterX(((at - first) / (last - first)) * (hours.length - 1));
}

/** Temperatures and conditions of the coming hours. */
export function WeatherTimeline({ hours, temperatureUnit, milestone = null, ...strip }: Props) {
  const colors = useM3Colors();
  const { labelWidth, onLabelLayout } = useLabelWidths();
  if (hours.length === 0) return null;
  // A strip 120 px high has a plot of 88 px, in which blocks can move by 48. A lower strip keeps
  // at least one block's height, so the band passed to `seriesOffsets` never becomes negative.
  const plotHeight = Math.max(BLOCK_HEIGHT, strip.height - HOUR_LABEL_HEIGHT - PRECIP_HEIGHT);
  const offsets = seriesOffsets(
    hours.map(({ temperatureC }) => temperatureC),
    plotHeight - BLOCK_HEIGHT,
  );
  // Middle of the temperature, not of the block: past the glyph, half a text line down, then up by
  // the optical correction for digits.
  const labelCenterY = (i: number) =>
    offsets[i]! +
    GLYPH_SIZE +
    TEMPERATURE_HEIGHT / 2 -
    TEMPERATURE_FONT_SIZE * FIGURE_OPTICAL_RISE_RATIO;
  // A line takes the colour of the mean of its two temperatures, so 10 and 14 °C give the colour
  // for 12.
  const segments = connectingSegments({
    count: hours.length,
    centerX: columnCenterX,
    centerY: labelCenterY,
    labelWidth,
    gap: LINE_GAP,
  });
  // Null without a milestone or when it lies outside the hours shown. The check below compares
  // with null, so a position of 0 would still be drawn.
  const milestoneX = milestone && timeX(hours, milestone.at);
  // Used by droplet and figure alike. They appear only above `MIN_PRECIP_CHANCE`; a chance of
  // exactly 0.15 stays hidden.
  const rainColor = textColor(precipColor(colors), colors);
  return (
    <HourStrip {...strip} hours={hours} fadeWidth={FADE_WIDTH_PX} fadeRamp={FADE_RAMP_PX}>
      <ConnectingLines
        segments={segments}
        colorFrom={(i) =>
          temperatureColor((hours[i]!.temperatureC + hours[i + 1]!.temperatureC) / 2, colors)
        }
      />
      {milestoneX !== null && (
        <View
          style={[styles.milestone, { left: milestoneX, backgroundColor: colors.outlineVariant }]}
        />
      )}
      {hours.map((hour, i) => (
        <View key={hour.startsAt} style={[styles.column, { left: i * HOURLY_COLUMN_WIDTH }]}>
          <View style={[styles.block, { top: offsets[i] }]}>
            <WeatherGlyph size={GLYPH_SIZE} {...hour} />
            <Text
              numberOfLines={1}
              allowFontScaling={false}
              onLayout={onLabelLayout(i)}
              style={[styles.temperature, { color: colors.onSurface }]}
            >
              {formatTemperature(hour.temperatureC, temperatureUnit)}
            </Text>
          </View>
          {hour.precipChance > MIN_PRECIP_CHANCE && (
            <View style={styles.precip}>
              <FaIcon name="droplet" size={9} color={rainColor} solid />
              <Text allowFontScaling={false} style={[styles.chance, { color: rainColor }]}>
                {formatPrecipChance(hour.precipChance)}
              </Text>
            </View>
          )}
        </View>
      ))}
    </HourStrip>
  );
}

/**
 * Columns fill the content's height so that `precip` can sit at the bottom whatever the block's
 * offset. The milestone's negative `top` extends it up through the row of hour labels, below which
 * the content starts.
 */
const styles = StyleSheet.create({
  column: {
    position: "absolute",
    top: 0,
    bottom: 0,
    width: HOURLY_COLUMN_WIDTH,
    alignItems: "center",
  },
  block: { position: "absolute", alignItems: "center" },
  temperature: {
    fontFamily: Fonts.semiBold,
    fontSize: TEMPERATURE_FONT_SIZE,
    lineHeight: TEMPERATURE_HEIGHT,
  },
  precip: {
    position: "absolute",
    bottom: 0,
    height: PRECIP_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 3,
  },
  chance: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: PRECIP_HEIGHT },
  milestone: { position: "absolute", top: -HOUR_LABEL_HEIGHT, bottom: 0, width: 1 },
});
