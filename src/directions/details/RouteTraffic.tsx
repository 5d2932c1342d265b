/*
 * Shows how heavy the traffic on a driving route is and how long the drive usually takes, in the
 * box that other modes use for elevation. Either fact may be missing: its line is then left out on
 * screen and in the spoken label. With neither, the slot stays empty but keeps its height.
 */
import { StyleSheet, View } from "react-native";
import type { DirectionsRoute, TrafficLevel } from "@/directions/service/types";
import { formatDurationSeconds } from "@/geo/format";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { type Difficulty, DifficultyBars, difficultyColor } from "@/trails/charts/DifficultyBars";
import { ELEVATION_BOX_RADIUS } from "@/trails/charts/ElevationChart";
import { Text } from "@/ui/text/Text";
import { RouteElevationSlot } from "./RouteElevationSlot";

/** Traffic levels have the bars and colours of trail difficulties. */
const DIFFICULTIES: Record<TrafficLevel, Difficulty> = {
  light: "easy",
  moderate: "medium",
  heavy: "hard",
};
/** Height of a capital letter in the sentence beside the bars. */
const BARS_SIZE = 14.8;
/** Placeholder for the level, to find its place in the translated sentence. */
const LEVEL_MARK = "\u0001";

interface Props {
  route: DirectionsRoute;
  /** The route in a sentence, for screen readers. */
  summaryA11y: string;
}

/** Traffic and usual travel time of a driving route. */
export function RouteTraffic({ route: { traffic, typicalDurationS }, summaryA11y }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const level = traffic && t(`directions.traffic.${traffic}`);
  // Compares with null, so that a duration of 0 would still be formatted. Without a duration this
  // is false, which both the rendering and the spoken label skip.
  const typical =
    typicalDurationS !== null &&
    t("directions.traffic.typical", { duration: formatDurationSeconds(typicalDurationS, t) });
  // Translates the sentence with the mark in place of the level and cuts it there, so that the
  // level can have its own colour wherever the language puts it. A sentence like "Traffic is
  // {level} now" gives "Traffic is " and " now". The mark is a control character, which ordinary
  // text does not contain.
  const [before, after] = t("directions.traffic.line", { level: LEVEL_MARK }).split(LEVEL_MARK);
  // The slot is a single element for screen readers, so its label has to carry everything. Missing
  // parts are filtered out before the join, which avoids stray full stops.
  const spoken = [summaryA11y, level && t("directions.traffic.line", { level }), typical];
  return (
    <RouteElevationSlot accessibilityLabel={spoken.filter(Boolean).join(". ")}>
      {(traffic || typical) && (
        <View style={[styles.box, { backgroundColor: colors.surfaceContainerHighest }]}>
          {traffic && (
            <View style={styles.line}>
              <DifficultyBars difficulty={DIFFICULTIES[traffic]} size={BARS_SIZE} />
              <Text numberOfLines={1} style={[styles.sentence, { color: colors.onSurface }]}>
                {before}
                <Text style={{ color: difficultyColor(DIFFICULTIES[traffic], colors) }}>
                  {level}
                </Text>
                {after}
              </Text>
            </View>
          )}
          {typical && (
            <Text numberOfLines={1} style={[styles.typical, { color: colors.onSurfaceVariant }]}>
              {typical}
            </Text>
          )}
        </View>
      )}
    </RouteElevationSlot>
  );
}

/**
 * `flex: 1` makes the box fill the slot's overlay. The sentence may shrink, so a long translation
 * is cut to one line beside the bars.
 */
const styles = StyleSheet.create({
  box: {
    flex: 1,
    borderRadius: ELEVATION_BOX_RADIUS,
    paddingHorizontal: ELEVATION_BOX_RADIUS,
    alignItems: "center",
    justifyContent: "center",
    gap: 4,
  },
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  sentence: { flexShrink: 1, fontFamily: Fonts.semiBold, fontSize: 16 },
  typical: { fontFamily: Fonts.medium, fontSize: 14 },
});
