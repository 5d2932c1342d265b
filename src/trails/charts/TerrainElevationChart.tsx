/*
 * Prepares the texts, the difficulty rating and the touch readout for an `ElevationChart`. Without
 * terrain or a range it hands over the fallback body and only the title is spoken. Otherwise,
 * touches come back through `onRead` as a column index, and the next render swaps climb and
 * descent for the height and distance of that column. The rating's text gives way during a touch,
 * while its icon stays.
 */
import { useState } from "react";
import type { TrailElevation, TravelMode } from "@/geo/types";
import { useT } from "@/i18n";
import type { YRange } from "@/trails/elevation/chartRange";
import { type RouteDifficulty, routeDifficulty } from "@/trails/elevation/routeDifficulty";
import type { TerrainChart } from "@/trails/elevation/trailCharts";
import { useUnits } from "@/ui/useUnits";
import { type Difficulty, DifficultyBars } from "./DifficultyBars";
import { ElevationChart, type ElevationChartBody } from "./ElevationChart";

const DIFFICULTY_SIZE = 12;
/**
 * Translates the names of ratings into those of the bars, which differ for "moderate". `satisfies`
 * makes the compiler reject this table if a rating has no entry.
 */
const DIFFICULTIES = {
  easy: "easy",
  moderate: "medium",
  hard: "hard",
} as const satisfies Record<RouteDifficulty, Difficulty>;

interface Props {
  terrain: TerrainChart | null;
  range: YRange | null;
  profile?: TrailElevation | undefined;
  /** Shows a difficulty rating for this travel mode; needs `profile`. */
  difficultyMode?: TravelMode;
  /** Shown while there is no chart. */
  fallback: ElevationChartBody;
  /** Spoken before the title. */
  a11yPrefix?: string;
  width: number;
  height: number;
  /** Touching the chart shows the height at that place; else touches pass through. */
  readable?: boolean;
}

/** Terrain elevation along a trail, with its climb, descent and difficulty. */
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
  // An index into both `columns` and `distancesM`, so the two arrays have to line up. Null means
  // that no column is touched.
  const [touched, setTouched] = useState<number | null>(null);
  const title = t("trail.elevation.terrainTitle");
  // The fallback and the chart both use this, so the prefix is spoken in either state.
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
  // The climb comes from the chart, the length from the profile. The result is null without a mode
  // or a profile, and also for a mode that gets no rating, such as driving.
  const rating =
    difficultyMode && profile
      ? routeDifficulty(difficultyMode, terrain.gainM, profile.lengthM, profile)
      : null;
  const level = rating && t(`directions.difficulty.${rating}`);
  const touchedHeightM = touched === null ? null : terrain.columns[touched];
  // A touch on a gap finds null and keeps the totals on screen. Comparing with null rather than
  // testing for truth lets column 0 and sea level through.
  const isTouched = touched !== null && touchedHeightM != null;
  return (
    <ElevationChart
      title={title}
      stats={
        isTouched
          ? `${units.elevation(touchedHeightM)} · ${units.distance(terrain.distancesM[touched]!)}`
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
      onRead={readable ? setTouched : undefined}
      trailing={isTouched ? undefined : (level ?? undefined)}
      trailingIcon={
        rating && <DifficultyBars difficulty={DIFFICULTIES[rating]} size={DIFFICULTY_SIZE} />
      }
    />
  );
}
