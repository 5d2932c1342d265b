import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { HOUR_WIDTH, seriesOffsets } from "./geometry";
import type { HourValue } from "./HourlyBars";
import { HourStrip } from "./HourStrip";
import { JoiningLines } from "./JoiningLines";

const FIGURE = 16;
const FIGURE_WIDTH = 32;
const HOUR_MS = 3_600_000;

interface Props {
  hours: readonly HourValue[];
  height: number;
  /** Smaller changes don't fill the height. */
  leastSpan: number;
  /** Colour by the change per hour. */
  colorForSlope: (perHour: number) => string;
  format: (value: number) => string;
}

/** Values at heights by their size, joined by lines coloured by the slope. */
export function HourlyLine({ hours, height, leastSpan, colorForSlope, format }: Props) {
  const colors = useM3Colors();
  const slope = (i: number) => {
    const [from, to] = [hours[i]!, hours[i + 1]!];
    return (to.value - from.value) / ((to.startsAt - from.startsAt) / HOUR_MS || 1);
  };
  return (
    <HourStrip startsAt={hours.map(({ startsAt }) => startsAt)} height={height}>
      {(bandHeight) => {
        const offsets = seriesOffsets(
          hours.map(({ value }) => value),
          bandHeight - FIGURE,
          leastSpan,
        );
        return (
          <>
            <JoiningLines
              centresY={offsets.map((offset) => offset + FIGURE / 2)}
              figureWidth={FIGURE_WIDTH}
              colorFrom={(i) => colorForSlope(slope(i))}
            />
            {hours.map(({ startsAt, value }, i) => (
              <Text
                key={startsAt}
                allowFontScaling={false}
                style={[
                  styles.figure,
                  { left: i * HOUR_WIDTH, top: offsets[i], color: colors.onSurface },
                ]}
              >
                {format(value)}
              </Text>
            ))}
          </>
        );
      }}
    </HourStrip>
  );
}

const styles = StyleSheet.create({
  figure: {
    position: "absolute",
    width: HOUR_WIDTH,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 12,
    lineHeight: FIGURE,
  },
});
