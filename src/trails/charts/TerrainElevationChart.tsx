import { useState } from "react";
import type { TrailElevation, TravelMode } from "@/geo/types";
import { useT } from "@/i18n";
import type { YRange } from "@/trails/elevation/chartRange";
import { type RouteDifficulty, routeDifficulty } from "@/trails/elevation/routeDifficulty";
import type { TerrainChart } from "@/trails/elevation/trailCharts";
import { useUnits } from "@/ui/useUnits";
import { type Difficulty, DifficultyBars } from "./DifficultyBars";
import { ElevationChart, type ElevationChartBody } from "./ElevationChart";

const BARS_PX = 12;
const BARS = {
  easy: "easy",
  moderate: "medium",
  hard: "hard",
} as const satisfies Record<RouteDifficulty, Difficulty>;

interface Props {
  terrain: TerrainChart | null;
  range: YRange | null;
  profile?: TrailElevation | undefined;
  /** How the way is made: says how hard it is, with the profile. */
  difficultyMode?: TravelMode;
  /** In place of a chart that can't be drawn. */
  fallback: ElevationChartBody;
  /** What a screen reader says before the chart. */
  a11yPrefix?: string;
  width: number;
  height: number;
  /** A finger reads single heights; otherwise touches pass through. */
  readable?: boolean;
}

/** The ground along a trail, with climb, descent and how hard it is. */
export function TerrainElevationChart({
  terrain,
  range,
  profile,
  difficultyMode,
  fallback,
  a11yPrefix,
  width,
  height,
  readable = true,
}: Props) {
  const t = useT();
  const units = useUnits();
  const [column, setColumn] = useState<number | null>(null);
  const title = t("trail.elevation.terrainTitle");
  const spokenTitle = a11yPrefix === undefined ? title : `${a11yPrefix}. ${title}`;
  if (!terrain || !range) {
    return (
      <ElevationChart
        title={title}
        stats={null}
        accessibilityLabel={spokenTitle}
        width={width}
        height={height}
        body={fallback}
      />
    );
  }
  const gain = units.elevation(terrain.gainM);
  const loss = units.elevation(terrain.lossM);
  const [low, high] = [units.elevation(range.min), units.elevation(range.max)];
  const rating =
    difficultyMode && profile
      ? routeDifficulty(difficultyMode, terrain.gainM, profile.lengthM, profile)
      : null;
  const level = rating && t(`directions.difficulty.${rating}`);
  const heightM = column === null ? null : terrain.columns[column];
  const isRead = column !== null && heightM != null;
  return (
    <ElevationChart
      title={title}
      stats={
        isRead
          ? `${units.elevation(heightM)} · ${units.distance(terrain.distancesM[column]!)}`
          : `↑ ${gain} · ↓ ${loss}`
      }
      accessibilityLabel={[
        spokenTitle,
        t("trail.elevation.a11yGainLoss", { gain, loss }),
        t("trail.elevation.a11yRange", { low, high }),
        ...(level ? [t("directions.difficultyA11y", { level })] : []),
      ].join(". ")}
      width={width}
      height={height}
      body={{ kind: "chart", columns: terrain.columns, range, topLabel: high, bottomLabel: low }}
      onRead={readable ? setColumn : undefined}
      trailing={isRead ? undefined : (level ?? undefined)}
      trailingIcon={rating && <DifficultyBars difficulty={BARS[rating]} size={BARS_PX} />}
    />
  );
}
