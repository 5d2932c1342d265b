import { useEffect, useMemo, useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { isTrailElevationCurrent } from "@/geo/trail/trailElevation";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { buildTrailElevation } from "@/trails/elevation/buildTrailElevation";
import { chooseAxis, columnCount } from "@/trails/elevation/chartAxis";
import { ELEVATION_CHART_HEIGHT_RATIO, extent, sharedYRanges } from "@/trails/elevation/chartRange";
import { buildBarometerChart, buildTerrainChart } from "@/trails/elevation/trailCharts";
import { miniMapSize } from "@/map/mini/MiniMap";
import { BarometerCard } from "./BarometerCard";
import type { ElevationChartBody } from "./ElevationChart";
import { TerrainElevationChart } from "./TerrainElevationChart";

/** Where a low window makes the map small, the title still holds its figures. */
const MIN_WIDTH = 320;
const FLOOR_HEIGHT_M = 3;

type Building = "running" | "done" | "failed";

/** Fetches the trail's profile when it has none that fits, again as often as it is asked. */
function useProfile({ pinId, points, elevation }: Trail) {
  const isCurrent = useMemo(() => isTrailElevationCurrent(elevation, points), [elevation, points]);
  const [building, setBuilding] = useState<Building>("running");
  const [tries, setTries] = useState(0);
  useEffect(() => {
    if (isCurrent) return;
    let isGone = false;
    const settle = (state: Building) => () => {
      if (!isGone) setBuilding(state);
    };
    buildTrailElevation(pinId).then(settle("done"), settle("failed"));
    return () => {
      isGone = true;
    };
  }, [pinId, isCurrent, tries]);
  const retry = () => {
    setBuilding("running");
    setTries(tries + 1);
  };
  return { profile: isCurrent ? elevation : undefined, building, retry };
}

function useCharts(trail: Trail, profile: Trail["elevation"], width: number) {
  const wantsBarometer = useAppStore((state) => state.devBarometerChart) && !isDrawnTrail(trail);
  const { points, pressureTimeline } = trail;
  const isDrawn = isDrawnTrail(trail);
  return useMemo(() => {
    const pressure = wantsBarometer ? pressureTimeline : undefined;
    const count = columnCount(width);
    const axis = chooseAxis(points, isDrawn, pressure);
    const terrain = buildTerrainChart(profile, points, axis, count);
    const barometer = buildBarometerChart(pressure, axis, count, FLOOR_HEIGHT_M);
    const [terrainRange, barometerRange] = sharedYRanges(
      [terrain, barometer].map((chart) => chart && extent(chart.columns)),
    );
    return { terrain, barometer, terrainRange, barometerRange, wantsBarometer };
  }, [points, isDrawn, pressureTimeline, profile, width, wantsBarometer]);
}

/** The heights of a saved trail, as wide as the map above them. */
export function ElevationCharts({ trail }: { trail: Trail }) {
  const [roomPx, setRoomPx] = useState(0);
  const mapPx = miniMapSize(roomPx, useWindowDimensions().height);
  const width = Math.min(roomPx, Math.max(mapPx, MIN_WIDTH));
  return (
    <View
      onLayout={({ nativeEvent }) => setRoomPx(nativeEvent.layout.width)}
      style={{ alignSelf: "stretch", alignItems: "center", gap: 12 }}
    >
      {width > 0 && <Charts trail={trail} width={width} />}
    </View>
  );
}

function Charts({ trail, width }: { trail: Trail; width: number }) {
  const t = useT();
  const { profile, building, retry } = useProfile(trail);
  const charts = useCharts(trail, profile, width);
  const size = { width, height: width * ELEVATION_CHART_HEIGHT_RATIO };
  const fallback: ElevationChartBody =
    profile || building === "done"
      ? { kind: "caption", text: t("trail.elevation.unavailable") }
      : building === "failed"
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
