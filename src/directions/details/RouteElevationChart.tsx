/*
 * Turns the state of an elevation lookup into a chart. The measured width sets the number of
 * columns, the profile and that number give the terrain and its vertical range, and the state
 * chooses what to show in place of a chart. Until the width is known, a spacer stands in.
 */
import { useMemo, useState } from "react";
import { View } from "react-native";
import type { TravelMode } from "@/geo/types";
import { useT } from "@/i18n";
import type { ElevationChartBody } from "@/trails/charts/ElevationChart";
import { TerrainElevationChart } from "@/trails/charts/TerrainElevationChart";
import { columnCount } from "@/trails/elevation/chartAxis";
import { extent, sharedYRanges } from "@/trails/elevation/chartRange";
import { buildTerrainChart } from "@/trails/elevation/trailCharts";
import { ChartSpacer, ROUTE_CHART_HEIGHT } from "./ChartSpacer";
import type { RouteElevationState } from "./useRouteElevation";

interface Props {
  state: RouteElevationState;
  onRetry: () => void;
  /** Travel mode, on which the difficulty depends. */
  mode: TravelMode;
  /** The route in a sentence, for screen readers. */
  summaryA11y: string;
}

/** Elevation profile of a walking or cycling route, with climb, descent and difficulty. */
export function RouteElevationChart({ state, onRetry, mode, summaryA11y }: Props) {
  const t = useT();
  const [width, setWidth] = useState(0);
  // Undefined in every state but "ready".
  const profile = state.status === "ready" ? state.elevation : undefined;
  // The memo below depends on this count and not on the width, so a resize that leaves the count
  // unchanged does not rebuild the chart.
  const count = columnCount(width);
  const { terrain, range } = useMemo(() => {
    const axis = { kind: "distance", lengthM: profile?.lengthM ?? 0 } as const;
    const chart = buildTerrainChart(profile, [], axis, count);
    // `sharedYRanges` takes and returns a list; with a single chart only the first range matters,
    // and a missing one becomes null.
    const [shown = null] = sharedYRanges([chart && extent(chart.columns)]);
    return { terrain: chart, range: shown };
  }, [profile, count]);
  // In the "ready" state this is a caption, for a profile that yields no chart. "idle" and
  // "building" both appear as building.
  const fallback: ElevationChartBody =
    state.status === "ready"
      ? { kind: "caption", text: t("trail.elevation.unavailable") }
      : state.status === "failed"
        ? { kind: "failed", onRetry }
        : { kind: "building" };
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {width === 0 ? (
        <ChartSpacer width={0} />
      ) : (
        <TerrainElevationChart
          terrain={terrain}
          range={range}
          profile={profile}
          difficultyMode={mode}
          fallback={fallback}
          a11yPrefix={summaryA11y}
          width={width}
          height={ROUTE_CHART_HEIGHT}
        />
      )}
    </View>
  );
}
