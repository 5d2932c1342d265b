import { memo } from "react";
import { StyleSheet, View } from "react-native";
import type { TemperatureUnit } from "@/geo/units";
import type { WeatherHour } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { precipColor, temperatureColor } from "@/weather/colors";
import { formatPercent, formatTemperature } from "@/weather/format";
import { WeatherGlyph } from "@/weather/WeatherGlyph";
import { HOUR_WIDTH, seriesOffsets } from "./geometry";
import { HourStrip } from "./HourStrip";
import { JoiningLines } from "./JoiningLines";

const GLYPH = 20;
const FIGURE = 20;
const RAIN_ROW = 16;
const FIGURE_WIDTH = 28;
/** Smaller chances of rain aren't shown. */
const NOTABLE_RAIN = 0.15;

interface Props {
  hours: readonly WeatherHour[];
  height: number;
  unit: TemperatureUnit;
  /** A sunrise or sunset among the hours. */
  milestoneAt?: number | null;
}

/** Temperatures and conditions of the coming hours. */
export const WeatherTimeline = memo(function WeatherTimeline({
  hours,
  height,
  unit,
  milestoneAt = null,
}: Props) {
  const colors = useM3Colors();
  const [first, last] = [hours[0], hours.at(-1)];
  if (!first || !last) return null;
  const spanMs = last.startsAt - first.startsAt;
  const share = milestoneAt === null || spanMs <= 0 ? -1 : (milestoneAt - first.startsAt) / spanMs;
  return (
    <HourStrip startsAt={hours.map(({ startsAt }) => startsAt)} height={height}>
      {(bandHeight) => {
        const travel = Math.max(0, bandHeight - RAIN_ROW - GLYPH - FIGURE);
        const offsets = seriesOffsets(
          hours.map(({ temperatureC }) => temperatureC),
          travel,
        );
        return (
          <>
            <JoiningLines
              centresY={offsets.map((offset) => offset + GLYPH + FIGURE / 2)}
              figureWidth={FIGURE_WIDTH}
              colorFrom={(i) =>
                temperatureColor((hours[i]!.temperatureC + hours[i + 1]!.temperatureC) / 2, colors)
              }
            />
            {share >= 0 && share <= 1 && (
              <View
                style={[
                  styles.milestone,
                  {
                    left: HOUR_WIDTH * (0.5 + share * (hours.length - 1)),
                    backgroundColor: colors.outlineVariant,
                  },
                ]}
              />
            )}
            {hours.map((hour, i) => (
              <View key={hour.startsAt} style={[styles.column, { left: i * HOUR_WIDTH }]}>
                <View style={[styles.block, { top: offsets[i] }]}>
                  <WeatherGlyph size={GLYPH} {...hour} />
                  <Text
                    numberOfLines={1}
                    allowFontScaling={false}
                    style={[styles.figure, { color: colors.onSurface }]}
                  >
                    {formatTemperature(hour.temperatureC, unit)}
                  </Text>
                </View>
                {hour.precipChance > NOTABLE_RAIN && (
                  <View style={styles.rain}>
                    <FaIcon name="droplet" size={9} color={precipColor(colors)} solid />
                    <Text
                      allowFontScaling={false}
                      style={[styles.chance, { color: precipColor(colors) }]}
                    >
                      {formatPercent(hour.precipChance)}
                    </Text>
                  </View>
                )}
              </View>
            ))}
          </>
        );
      }}
    </HourStrip>
  );
});

const styles = StyleSheet.create({
  column: { position: "absolute", top: 0, bottom: 0, width: HOUR_WIDTH, alignItems: "center" },
  block: { position: "absolute", alignItems: "center" },
  figure: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: FIGURE },
  rain: {
    position: "absolute",
    bottom: 0,
    height: RAIN_ROW,
    flexDirection: "row",
    alignItems: "center",
    gap: 3,
  },
  chance: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: RAIN_ROW },
  milestone: { position: "absolute", top: 0, bottom: 0, width: 1 },
});
