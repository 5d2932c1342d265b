import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { HOUR_WIDTH } from "./geometry";
import { HourStrip } from "./HourStrip";

const VALUE_ROW = 16;
const BAR = 12;
const LEAST_BAR = 3;

/** One figure of one hour. */
export interface HourValue {
  startsAt: number;
  value: number;
}

interface Props {
  hours: readonly HourValue[];
  /** Value of a full bar. */
  max: number;
  height: number;
  colorFor: (value: number) => string;
  format: (value: number) => string;
}

export function HourlyBars({ hours, max, height, colorFor, format }: Props) {
  const colors = useM3Colors();
  return (
    <HourStrip startsAt={hours.map(({ startsAt }) => startsAt)} height={height}>
      {(bandHeight) => {
        const track = bandHeight - VALUE_ROW;
        return hours.map(({ startsAt, value }, i) => {
          const share = Math.min(1, Math.max(0, value / max));
          return (
            <View key={startsAt} style={[styles.column, { left: i * HOUR_WIDTH }]}>
              <View
                style={[styles.track, { height: track, backgroundColor: `${colors.onSurface}14` }]}
              >
                <View
                  style={[
                    styles.bar,
                    {
                      height: Math.max(LEAST_BAR, share * track),
                      backgroundColor: colorFor(value),
                    },
                  ]}
                />
              </View>
              <Text allowFontScaling={false} style={[styles.value, { color: colors.onSurface }]}>
                {format(value)}
              </Text>
            </View>
          );
        });
      }}
    </HourStrip>
  );
}

const styles = StyleSheet.create({
  column: { position: "absolute", width: HOUR_WIDTH, alignItems: "center" },
  track: { width: BAR, borderRadius: BAR / 2, overflow: "hidden", justifyContent: "flex-end" },
  bar: { width: BAR, borderRadius: BAR / 2 },
  value: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: VALUE_ROW },
});
