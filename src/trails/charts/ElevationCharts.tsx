/*
 * Measures the space for a trail's charts, obtains the elevation profile and passes both on to the
 * cards. `ElevationCharts` settles the width, and only then does `Charts` mount, so no build is
 * started here before the first layout. Within `Charts`, `useProfile` supplies the profile and the
 * build state, `useCharts` turns the profile and pressure into chart data, and the state selects
 * the message for a missing chart.
 */
import { useEffect, useMemo, useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { isTrailElevationCurrent } from "@/geo/trail/trailElevation";
import { useT } from "@/i18n";
import { miniMapSize } from "@/map/mini/MiniMap";
import { useAppStore } from "@/store/appStore";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import {
  buildTrailElevation,
  isTrailElevationBuilding,
} from "@/trails/elevation/buildTrailElevation";
import { chooseAxis, columnCount } from "@/trails/elevation/chartAxis";
import { ELEVATION_CHART_HEIGHT_RATIO, extent, sharedYRanges } from "@/trails/elevation/chartRange";
import {
  buildBarometerChart,
  buildTerrainChart,
  FLOOR_HEIGHT_M,
} from "@/trails/elevation/trailCharts";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { BarometerCard } from "./BarometerCard";
import type { ElevationChartBody } from "./ElevationChart";
import { TerrainElevationChart } from "./TerrainElevationChart";

/** Keeps the title line readable where a low window makes the map small. */
const MIN_WIDTH = 320;

type BuildState = "idle" | "building" | "done" | "failed";

/** The trail's elevation profile, which is built if it is missing or out of date. */
function useProfile({ pinId, points, elevation }: Trail) {
  const isCurrent = useMemo(() => isTrailElevationCurrent(elevation, points), [elevation, points]);
  // A build may already be running for this pin. "idle" and "building" lead to the same message.
  const [buildState, setBuildState] = useState<BuildState>(() =>
    isTrailElevationBuilding(pinId) ? "building" : "idle",
  );
  // The value itself doesn't matter; a change makes the effect run again.
  const [retryCount, setRetryCount] = useState(0);
  useEffect(() => {
    if (isCurrent) return;
    // Keeps a late result of an earlier build from overwriting the state after a retry, a change
    // of trail or an unmount.
    let isCancelled = false;
    const finish = (state: BuildState) => () => {
      if (!isCancelled) setBuildState(state);
    };
    buildTrailElevation(pinId).then(finish("done"), finish("failed"));
    return () => {
      isCancelled = true;
      // For the next build.
      setBuildState("building");
    };
  }, [pinId, isCurrent, retryCount]);
  const retry = () => setRetryCount(retryCount + 1);
  // An outdated profile is held back, so old heights aren't combined with new points.
  return { profile: isCurrent ? elevation : undefined, buildState, retry };
}

function useCharts(trail: Trail, profile: Trail["elevation"], width: number) {
  const wantsBarometer = useAppStore((state) => state.devBarometerChart) && !isDrawnTrail(trail);
  const { points, pressureTimeline } = trail;
  const isDrawn = isDrawnTrail(trail);
  return useMemo(() => {
    // Also withheld from the choice of the axis below, so the setting can affect the terrain chart
    // too.
    const pressure = wantsBarometer ? pressureTimeline : undefined;
    const count = columnCount(width);
    const axis = chooseAxis(points, isDrawn, pressure);
    const terrain = buildTerrainChart(profile, points, axis, count);
    const barometer = buildBarometerChart(pressure, axis, count, FLOOR_HEIGHT_M);
    // Ranges come back in the order of the charts: terrain, then barometer. A missing chart passes
    // on its null instead of an extent.
    const [terrainRange, barometerRange] = sharedYRanges(
      [terrain, barometer].map((chart) => chart && extent(chart.columns)),
    );
    return { terrain, barometer, terrainRange, barometerRange, wantsBarometer };
  }, [points, isDrawn, pressureTimeline, profile, width, wantsBarometer]);
}

/** The elevation charts of a saved trail, as wide as the mini map above them. */
export function ElevationCharts({ trail }: { trail: Trail }) {
  const [availablePx, setAvailablePx] = useState(0);
  const window = useWindowDimensions();
  const mapPx = isLowWindow(window) ? miniMapSize(availablePx, window.height) : availablePx;
  // In a low window with 600 available and a map of 200, the charts get 320; with 300 available
  // they get 300. Elsewhere `mapPx` equals `availablePx` and the full width is used.
  const width = Math.min(availablePx, Math.max(mapPx, MIN_WIDTH));
  return (
    <View
      onLayout={({ nativeEvent }) => setAvailablePx(nativeEvent.layout.width)}
      style={{ alignSelf: "stretch", alignItems: "center", gap: 12 }}
    >
      {width > 0 && <Charts trail={trail} width={width} />}
    </View>
  );
}

function Charts({ trail, width }: { trail: Trail; width: number }) {
  const t = useT();
  const { profile, buildState, retry } = useProfile(trail);
  const charts = useCharts(trail, profile, width);
  const size = { width, height: width * ELEVATION_CHART_HEIGHT_RATIO };
  // With a current profile, or after a build that ended without one, there is nothing left to wait
  // for, so both give the "unavailable" caption.
  const fallback: ElevationChartBody =
    profile || buildState === "done"
      ? { kind: "caption", text: t("trail.elevation.unavailable") }
      : buildState === "failed"
        ? { kind: "failed", onRetry: retry }
        : { kind: "building" };
  return (
    <>
      {charts.wantsBarometer && (
        <BarometerCard chart={charts.barometer} range={charts.barometerRange ?? null} {...size} />
      )}
      <TerrainElevationChart
        terrain={charts.terrain}
        range={charts.terrainRange ?? null}
        profile={profile}
        difficultyMode="walking"
        fallback={fallback}
        {...size}
      />
    </>
  );
}
