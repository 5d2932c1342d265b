import type { Columns, YRange } from "@/trails/elevation/chartRange";
import { columnY, PLOT_INSET_PX } from "./elevationPaths";

const LABEL_INSET_PX = 8.8;
export const LABEL_HEIGHT_PX = 15;
/** Average width of a character at the label's font size. */
const CHARACTER_PX = 6.2;
/** Smallest distance between a label and the line. */
const CLEARANCE_PX = 3;

interface Plot {
  columns: Columns;
  range: YRange;
  width: number;
  height: number;
}

/**
 * Start position of a range label that the chart's line doesn't cross: at the start, at the end or in
 * the middle of the plot. If the line crosses all three, the one furthest from it.
 */
export function labelStartPx(end: "top" | "bottom", text: string, plot: Plot): number {
  const { columns, range, width, height } = plot;
  const widthPx = text.length * CHARACTER_PX;
  const middleY = end === "top" ? PLOT_INSET_PX : height - PLOT_INSET_PX;
  /** Distance between the line and a label that starts at `startPx`. */
  const distancePx = (startPx: number) => {
    const column = (px: number) => (px / width) * (columns.length - 1);
    const covered = columns.slice(
      Math.max(0, Math.floor(column(startPx - CLEARANCE_PX))),
      Math.ceil(column(startPx + widthPx + CLEARANCE_PX)) + 1,
    );
    const distances = covered.flatMap((heightM) =>
      heightM === null ? [] : [Math.abs(columnY(heightM, range, height) - middleY)],
    );
    return Math.min(...distances) - LABEL_HEIGHT_PX / 2;
  };
  const places = [LABEL_INSET_PX, width - widthPx - LABEL_INSET_PX, (width - widthPx) / 2];
  const distances = places.map(distancePx);
  const firstClear = distances.findIndex((px) => px >= CLEARANCE_PX);
  return places[firstClear === -1 ? distances.indexOf(Math.max(...distances)) : firstClear]!;
}
