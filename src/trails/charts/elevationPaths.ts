import type { Columns, YRange } from "@/trails/elevation/chartRange";

/** Between the plot and the edges of its box, above and below. */
export const PLOT_INSET_PX = 16.3;

interface PlotSize {
  width: number;
  height: number;
  /** The first column stands at the right. */
  mirrored: boolean;
}

function columnX(index: number, count: number, { width, mirrored }: PlotSize): number {
  const x = count === 1 ? width / 2 : (index / (count - 1)) * width;
  return mirrored ? width - x : x;
}

export function columnY(heightM: number, { min, max }: YRange, plotHeight: number): number {
  const innerHeight = plotHeight - 2 * PLOT_INSET_PX;
  const share = max > min ? (heightM - min) / (max - min) : 0.5;
  return PLOT_INSET_PX + (1 - share) * innerHeight;
}

/** The outline of the heights and the area below it; nothing is drawn where none is known. */
export function buildElevationPaths(columns: Columns, range: YRange, size: PlotSize) {
  const halfStep = size.width / Math.max(columns.length - 1, 1) / 2;
  const runs: [x: number, y: number][][] = [];
  columns.forEach((heightM, i) => {
    if (heightM === null) return;
    const isFirst = i === 0 || columns[i - 1] === null;
    if (isFirst) runs.push([]);
    const x = columnX(i, columns.length, size);
    runs.at(-1)!.push([x, columnY(heightM, range, size.height)]);
  });

  let line = "";
  let area = "";
  for (const run of runs) {
    const [[x, y]] = run as [[number, number]];
    // A lone height is a short level stroke.
    const points = run.length > 1 ? run : [[x - halfStep, y] as const, [x + halfStep, y] as const];
    const outline = points.map((place) => place.map((px) => px.toFixed(1)).join()).join("L");
    line += `M${outline}`;
    const [from, to] = [points[0]![0], points.at(-1)![0]];
    area += `M${from.toFixed(1)},${size.height}L${outline}L${to.toFixed(1)},${size.height}Z`;
  }
  return { line, area };
}
