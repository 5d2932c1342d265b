import type { Columns, YRange } from "@/trails/elevation/chartRange";
import { columnY, PLOT_INSET_PX } from "./elevationPaths";

const LABEL_INSET_PX = 8.8;
export const LABEL_HEIGHT_PX = 15;
/** Of a letter, at the label's size. */
const LETTER_PX = 6.2;
/** Between a label and a line that leaves it alone. */
const CLEARANCE_PX = 3;

interface Plot {
  columns: Columns;
  range: YRange;
  width: number;
  height: number;
}

/**
 * How far from the plot's beginning a label of the range's end stands: there, at the other side
 * or in the middle, wherever the line first leaves it free, or else passes farthest from it.
 */
export function labelPlace(end: "top" | "bottom", text: string, plot: Plot): number {
  const { columns, range, width, height } = plot;
  const widthPx = text.length * LETTER_PX;
  const middleY = end === "top" ? PLOT_INSET_PX : height - PLOT_INSET_PX;
  const freePx = (startPx: number) => {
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
  const free = places.map(freePx);
  const first = free.findIndex((px) => px >= CLEARANCE_PX);
  return places[first === -1 ? free.indexOf(Math.max(...free)) : first]!;
}
