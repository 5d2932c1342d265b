/*
 * Turns a terrain chart and its vertical range into the contents of an `ElevationCard`, or passes
 * on the caller's fallback body when either is missing. The card reports a touched column through
 * `onRead`, which is stored here and picks what the stats line shows: the height and distance at
 * that column, or climb and descent when the column is null. The spoken label is built from the
 * totals and doesn't change with the touch.
 */
import { useState } from "react";
import type { TrailElevation } from "@/geo/types";
import { useT } from "@/i18n";
import type { YRange } from "@/trails/elevation/chartRange";
import { routeDifficulty } from "@/trails/elevation/routeDifficulty";
import type { TerrainChart } from "@/trails/elevation/trailCharts";
import { useUnits } from "@/ui/useUnits";
import { Difficulty } from "./Difficulty";
import { ElevationCard, type ElevationChartBody } from "./ElevationCard";

interface Props {
  terrain: TerrainChart | null;
  range: YRange | null;
  profile: TrailElevation | undefined;
  /** In place of a chart that can't be drawn. */
  fallback: ElevationChartBody;
  width: number;
  height: number;
  /** A finger reads single heights; otherwise touches pass through. */
  readable?: boolean;
}

/** The ground along a trail, with climb, descent and how hard it is. */
export function TerrainCard({
  terrain,
  range,
  profile,
  fallback,
  width,
  height,
  readable = true,
}: Props) {
  const t = useT();
  const units = useUnits();
  const [column, setColumn] = useState<number | null>(null);
  const title = t("trail.elevation.terrainTitle");
  // The hooks stay above this return, because React needs the same hooks in the same order on each
  // render.
  if (!terrain || !range) {
    return (
      <ElevationCard
        title={title}
        stats={null}
        accessibilityLabel={title}
        width={width}
        height={height}
        body={fallback}
      />
    );
  }
  const gain = units.elevation(terrain.gainM);
  const loss = units.elevation(terrain.lossM);
  // These are the ends of the chart's scale, which can lie beyond the terrain's own lowest and
  // highest points.
  const [low, high] = [units.elevation(range.min), units.elevation(range.max)];
  const level = profile ? routeDifficulty(terrain.gainM, profile.lengthM) : null;
  const heightM = column === null ? null : terrain.columns[column];
  // The loose comparison covers a gap (null) and an index past the end (undefined). Column 0 and a
  // height of 0 m still count as read.
  const isRead = column !== null && heightM != null;
  return (
    <ElevationCard
      title={title}
      stats={
        isRead
          ? `${units.elevation(heightM)} · ${units.distance(terrain.distancesM[column]!)}`
          : `↑ ${gain} · ↓ ${loss}`
      }
      accessibilityLabel={[
        title,
        t("trail.elevation.a11yGainLoss", { gain, loss }),
        t("trail.elevation.a11yRange", { low, high }),
        ...(level
          ? [t("directions.difficultyA11y", { level: t(`directions.difficulty.${level}`) })]
          : []),
      ].join(". ")}
      width={width}
      height={height}
      body={{ kind: "chart", columns: terrain.columns, range, topLabel: high, bottomLabel: low }}
      onRead={readable ? setColumn : undefined}
      trailing={level && !isRead && <Difficulty level={level} />}
    />
  );
}
