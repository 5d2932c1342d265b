import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { ElevationChart } from "@/trails/charts/ElevationChart";

export const ROUTE_CHART_HEIGHT = 88;

/** Takes the room of a route's chart, so that the sheet keeps its height from mode to mode. */
export function ChartSpacer({ width }: { width: number }) {
  const t = useT();
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.unseen}>
      <ElevationChart
        title={t("trail.elevation.terrainTitle")}
        stats={null}
        accessibilityLabel=""
        width={width}
        height={ROUTE_CHART_HEIGHT}
        body={{ kind: "blank" }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { opacity: 0, pointerEvents: "none" } });
