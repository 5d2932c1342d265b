/*
 * Reserves space by laying out the real chart component with a blank body, so the space follows
 * the chart's own layout.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { ElevationChart } from "@/trails/charts/ElevationChart";

/**
 * Shared with the visible chart; both need the same height for the spacer to match.
 */
export const ROUTE_CHART_HEIGHT = 88;

/** An invisible chart that takes the space of a route's elevation chart. */
export function ChartSpacer({ width }: { width: number }) {
  const t = useT();
  return (
    <View aria-hidden style={styles.invisible}>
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

/**
 * Opacity 0 keeps the layout, and touches pass through.
 */
const styles = StyleSheet.create({ invisible: { opacity: 0, pointerEvents: "none" } });
