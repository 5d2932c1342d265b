import { ELEVATION_CHART_HEIGHT_RATIO } from "@/trails/elevation/chartRange";
import type { RowChart } from "@/trails/elevation/rowChart";
import { GROUPED_ROW_GAP } from "@/ui/list/groupedRows";
import { ROW_PADDING, ROW_TILE_GAP, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import { type ListMetrics, NAME_TEXT, ROW_INSET, SMALL_TEXT } from "./metrics";

const STATS = 4;
/** Minimum width of a figure such as "12 h 45 min". */
const STAT_WIDTH = 104;
const LINE_HEIGHT = 28;
const HEAD_GAP = 12;
/** Maximum chart height as a share of the window's, for landscape phones. */
const CHART_WINDOW_SHARE = 0.35;
/** Height of the chart card's title. */
const CARD_TITLE_HEIGHT = 18;
const CARD_GAP = 6;

export interface TallRowMetrics {
  nameHeight: number;
  statHeight: number;
  /** Number of figures per line. */
  statsPerLine: number;
  headGap: number;
  chart: { width: number; height: number };
  /** Includes the gap below the row. */
  rowHeight: number;
  /** Height of a row with a text in place of the chart. */
  wordRowHeight: number;
  totalsHeight: number;
}

interface Room {
  /** Width of the list. */
  width: number;
  windowHeight: number;
  fontScale: number;
}

/** Heights of rows with figures and a chart, computed before layout. */
export function tallRowMetrics(
  { rowScale, textScale }: ListMetrics,
  { width, windowHeight, fontScale }: Room,
): TallRowMetrics {
  const line = (textPx: number) => Math.max(LINE_HEIGHT * rowScale, textPx * textScale * fontScale);
  const [nameHeight, statHeight] = [line(NAME_TEXT.lineHeight), line(SMALL_TEXT.lineHeight)];
  const innerWidth = width - 2 * (ROW_INSET + ROW_PADDING * rowScale);
  const statsWidth = innerWidth - (ROW_TILE_SIZE + ROW_TILE_GAP) * rowScale;
  const fitting = Math.floor(statsWidth / (STAT_WIDTH * textScale * fontScale));
  const statsPerLine = fitting >= STATS ? STATS : fitting >= 2 ? 2 : 1;
  const headHeight = Math.max(
    ROW_TILE_SIZE * rowScale,
    nameHeight + (STATS / statsPerLine) * statHeight,
  );
  const chartHeight = Math.min(
    innerWidth * ELEVATION_CHART_HEIGHT_RATIO,
    windowHeight * CHART_WINDOW_SHARE,
  );
  const headGap = HEAD_GAP * rowScale;
  const cardLine = CARD_TITLE_HEIGHT * fontScale + CARD_GAP;
  const height = (bodyHeight: number) =>
    Math.ceil(2 * ROW_PADDING * rowScale + headHeight + headGap + cardLine + bodyHeight) +
    GROUPED_ROW_GAP;
  return {
    nameHeight,
    statHeight,
    statsPerLine,
    headGap,
    chart: { width: innerWidth, height: chartHeight },
    rowHeight: height(chartHeight),
    wordRowHeight: height(CARD_TITLE_HEIGHT * fontScale),
    totalsHeight: Math.ceil(nameHeight + statHeight + headGap),
  };
}

/** Height of a row with all figures of a trail. */
export function tallRowHeight(elevation: RowChart | null | undefined, tall: TallRowMetrics) {
  return elevation?.kind === "unavailable" ? tall.wordRowHeight : tall.rowHeight;
}
