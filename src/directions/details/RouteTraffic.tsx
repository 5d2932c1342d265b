import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { DirectionsRoute, TrafficLevel } from "@/directions/service/types";
import { formatDurationSeconds } from "@/geo/format";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { type Difficulty, DifficultyBars, difficultyColor } from "@/trails/charts/DifficultyBars";
import { ELEVATION_BOX_RADIUS } from "@/trails/charts/ElevationChart";
import { Text } from "@/ui/text/Text";
import { ChartSpacer } from "./ChartSpacer";

const BARS: Record<TrafficLevel, Difficulty> = { light: "easy", moderate: "medium", heavy: "hard" };
/** As high as a capital letter of the sentence beside them. */
const BARS_PX = 14.8;
/** Stands in for the level, wherever a language has it in the sentence. */
const MARK = "\u0001";

interface Props {
  route: DirectionsRoute;
  /** Says the route to a screen reader. */
  summary: string;
}

/** What the traffic makes of a drive, in the place of the chart that the other modes have. */
export function RouteTraffic({ route: { traffic, typicalDurationS }, summary }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [width, setWidth] = useState(0);
  const level = traffic && t(`directions.traffic.${traffic}`);
  const usual =
    typicalDurationS !== null &&
    t("directions.traffic.typical", { duration: formatDurationSeconds(typicalDurationS, t) });
  const [before, after] = t("directions.traffic.line", { level: MARK }).split(MARK);
  const spoken = [summary, level && t("directions.traffic.line", { level }), usual];
  return (
    <View
      accessible
      role="img"
      aria-label={spoken.filter(Boolean).join(". ")}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <ChartSpacer width={width} />
      {(traffic || usual) && (
        <View style={[styles.box, { backgroundColor: colors.surfaceContainerHighest }]}>
          {traffic && (
            <View style={styles.line}>
              <DifficultyBars difficulty={BARS[traffic]} size={BARS_PX} />
              <Text numberOfLines={1} style={[styles.sentence, { color: colors.onSurface }]}>
                {before}
                <Text style={{ color: difficultyColor(BARS[traffic], colors) }}>{level}</Text>
                {after}
              </Text>
            </View>
          )}
          {usual && (
            <Text numberOfLines={1} style={[styles.usual, { color: colors.onSurfaceVariant }]}>
              {usual}
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    ...StyleSheet.absoluteFill,
    borderRadius: ELEVATION_BOX_RADIUS,
    paddingHorizontal: ELEVATION_BOX_RADIUS,
    alignItems: "center",
    justifyContent: "center",
    gap: 4,
  },
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  sentence: { flexShrink: 1, fontFamily: Fonts.semiBold, fontSize: 16 },
  usual: { fontFamily: Fonts.medium, fontSize: 14 },
});
