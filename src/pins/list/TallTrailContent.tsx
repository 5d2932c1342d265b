/*
 * Renders the tall list row of a pin with a trail: tile and name on top, a grid of figures beside
 * the tile, and the elevation chart below. The figures are looked up by pin id in maps from the
 * list context, while the distance to the start comes in as a prop. Sizes also come from that
 * context, so the name line and each figure have a height that doesn't depend on their text. The
 * chart is hidden from screen readers; `trailDetails` in rowTexts.ts puts the elevation into
 * words.
 */
import { Children, type ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { formatDurationSeconds, formatWhole } from "@/geo/format";
import { useT } from "@/i18n";
import { TRAIL_START_GLYPH } from "@/map/markers/trailLook";
import { PinTile } from "@/marks/PinTile";
import type { Pin } from "@/store/types";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveBrandColors } from "@/theme/transforms";
import { TerrainElevationChart } from "@/trails/charts/TerrainElevationChart";
import { ROW_TILE_GAP, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import type { RowDistances } from "./distances";
import { useList } from "./ListContext";
import { PinNameLine } from "./PinNameLine";
import { TrailStat } from "./TrailStat";
import { WalkStat } from "./WalkStat";

interface Props {
  pin: Pin;
  /**
   * Null without a position. The start figure then shows the "no GPS" text in a faint colour, as
   * it does if `start` is missing.
   */
  distances: RowDistances | null;
}

/** Row content with all figures of a trail. */
export function TallTrailContent({ pin, distances }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The rest object collects what is left of the context, including the maps by pin. A map can be
  // absent, hence the optional access below.
  const { metrics, tall, units, ...maps } = useList();
  const { rowScale, textScale } = metrics;
  // Without a length the figure is `false`, which `Children.map` hands to `StatGrid` as null. The
  // grid still renders an empty cell for it, so the other figures keep their places.
  const lengthM = maps.trailLengthByPin?.get(pin.id);
  // Compared with undefined and not by truthiness, so a duration of 0 is formatted, while a
  // missing one becomes a dash.
  const durationMs = maps.trailDurationByPin?.get(pin.id);
  const steps = maps.trailStepsByPin?.get(pin.id);
  const elevation = maps.trailElevationByPin?.get(pin.id);
  // Null for every other kind, which leaves the chart without data so that it gets a fallback: a
  // caption if the elevation is unavailable, else "building", also when the map has no entry yet.
  const chart = elevation?.kind === "chart" ? elevation : null;
  return (
    <View style={{ gap: tall.headGap }}>
      <View style={[styles.head, { gap: ROW_TILE_GAP * rowScale }]}>
        <PinTile pin={pin} size={ROW_TILE_SIZE * rowScale} ringColor={colors.surfaceContainer} />
        <View style={styles.texts}>
          <View style={[styles.name, { height: tall.nameHeight }]}>
            <PinNameLine pin={pin} textScale={textScale} />
          </View>
          <StatGrid perLine={tall.statsPerLine} height={tall.statHeight}>
            {lengthM !== undefined && (
              <TrailStat
                glyph="route"
                color={colors.primary}
                {...units.distanceParts(lengthM)}
                textScale={textScale}
              />
            )}
            <WalkStat
              glyph="stopwatch"
              value={durationMs === undefined ? null : formatDurationSeconds(durationMs / 1000, t)}
              textScale={textScale}
            />
            <WalkStat
              glyph="shoe-prints"
              value={steps === undefined ? null : formatWhole(steps)}
              textScale={textScale}
            />
            <TrailStat
              glyph={TRAIL_START_GLYPH}
              color={resolveBrandColors(colors).trailStart}
              {...(distances?.start ?? { value: t("home.noGps"), valueColor: faintColor(colors) })}
              textScale={textScale}
            />
          </StatGrid>
        </View>
      </View>
      <View aria-hidden>
        <TerrainElevationChart
          terrain={chart && chart.terrain}
          range={chart && chart.range}
          profile={chart?.profile}
          difficultyMode="walking"
          fallback={
            elevation?.kind === "unavailable"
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
  /**
   * Must be above 0, as it divides the full width: 2 gives cells of 50%, so four cells take two
   * lines.
   */
  perLine: number;
  /**
   * Height of one cell, not of the whole grid.
   */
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

/**
 * `texts` takes the width left beside the tile, and the percentages of the cells refer to that
 * width.
 */
const styles = StyleSheet.create({
  head: { flexDirection: "row" },
  texts: { flex: 1 },
  name: { justifyContent: "center" },
  grid: { flexDirection: "row", flexWrap: "wrap" },
  stat: { justifyContent: "center", alignItems: "flex-start" },
});
