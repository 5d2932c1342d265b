import { Children, type ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { formatDurationSeconds, formatWhole } from "@/geo/format";
import { TRAIL_START_GLYPH } from "@/geo/trail/trailConstants";
import { useT } from "@/i18n";
import { PinTile } from "@/marks/PinTile";
import type { Pin, Trail } from "@/store/types";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveBrandColors } from "@/theme/transforms";
import { TerrainElevationChart } from "@/trails/charts/TerrainElevationChart";
import type { RowChart } from "@/trails/elevation/rowChart";
import { ROW_TILE_GAP, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import type { RowDistances } from "./distances";
import { useList } from "./ListContext";
import { PinNameLine } from "./PinNameLine";
import { TrailStat } from "./TrailStat";
import { trailFigures } from "./trailTotals";
import { WalkStat } from "./WalkStat";

interface Props {
  pin: Pin;
  trail: Trail;
  chart: RowChart;
  distances: RowDistances | null;
}

/** Row content with all figures of a trail. */
export function TallTrailContent({ pin, trail, chart, distances }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { metrics, tall, units } = useList();
  const { rowScale, textScale } = metrics;
  const { distanceM, durationMs, steps } = trailFigures(trail);
  const shown = chart.kind === "chart" ? chart : null;
  return (
    <View style={{ gap: tall.headGap }}>
      <View style={[styles.head, { gap: ROW_TILE_GAP * rowScale }]}>
        <PinTile pin={pin} size={ROW_TILE_SIZE * rowScale} ringColor={colors.surfaceContainer} />
        <View style={styles.texts}>
          <View style={[styles.name, { height: tall.nameHeight }]}>
            <PinNameLine pin={pin} textScale={textScale} />
          </View>
          <StatGrid perLine={tall.statsPerLine} height={tall.statHeight}>
            <TrailStat
              glyph="route"
              color={colors.primary}
              {...units.distanceParts(distanceM)}
              textScale={textScale}
            />
            <WalkStat
              glyph="stopwatch"
              value={durationMs === null ? null : formatDurationSeconds(durationMs / 1000, t)}
              textScale={textScale}
            />
            <WalkStat
              glyph="shoe-prints"
              value={steps === null ? null : formatWhole(steps)}
              textScale={textScale}
            />
            <TrailStat
              glyph={TRAIL_START_GLYPH}
              color={resolveBrandColors(colors).trailStart}
              {...(distances?.start ?? { value: t("home.noGps"), valueColor: faintColor(colors) })}
              emphasized={distances?.start?.unit === ""}
              textScale={textScale}
            />
          </StatGrid>
        </View>
      </View>
      <View aria-hidden>
        <TerrainElevationChart
          terrain={shown && shown.terrain}
          range={shown && shown.range}
          profile={trail.elevation}
          difficultyMode="walking"
          fallback={
            chart.kind === "unavailable"
              ? { kind: "caption", text: t("trail.elevation.unavailable") }
              : { kind: "building" }
          }
          {...tall.chart}
          readable={false}
        />
      </View>
    </View>
  );
}

interface GridProps {
  perLine: number;
  height: number;
  children: ReactNode;
}

/** Wraps the figures in the same way in every row. */
function StatGrid({ perLine, height, children }: GridProps) {
  return (
    <View style={styles.grid}>
      {Children.map(children, (stat) => (
        <View style={[styles.stat, { width: `${100 / perLine}%`, height }]}>{stat}</View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: "row" },
  texts: { flex: 1 },
  name: { justifyContent: "center" },
  grid: { flexDirection: "row", flexWrap: "wrap" },
  stat: { justifyContent: "center", alignItems: "flex-start" },
});
