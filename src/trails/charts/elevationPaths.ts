import { IS_RTL } from "@/i18n/direction";
import type { Columns, YRange } from "@/trails/elevation/chartRange";

/** Space above and below the plot, inside its box. */
export const PLOT_INSET_PX = 16.3;

function columnX(index: number, count: number, width: number): number {
  const x = count === 1 ? width / 2 : (index / (count - 1)) * width;
  return IS_RTL ? width - x : x;
}

export function columnY(
  heightM: number,
  { min, max }: YRange,
  height: number,
  inset = PLOT_INSET_PX,
): number {
  const share = max > min ? (heightM - min) / (max - min) : 0.5;
  return inset + (1 - share) * (height - 2 * inset);
}

/** SVG paths of the line and of the area below it, with gaps where the columns are null. */
export function buildElevationPaths(
  columns: Columns,
  range: YRange,
  width: number,
  height: number,
  inset = PLOT_INSET_PX,
): { line: string; area: string } {
  const halfStep = width / Math.max(columns.length - 1, 1) / 2;
  const runs: [x: number, y: number][][] = [];
  columns.forEach((heightM, i) => {
    if (heightM === null) return;
    const isFirst = i === 0 || columns[i - 1] === null;
    if (isFirst) runs.push([]);
    runs.at(-1)!.push([columnX(i, columns.length, width), columnY(heightM, range, height, inset)]);
  });

  let line = "";
  let area = "";
  for (const run of runs) {
    const [[x, y]] = run as [[number, number]];
    // A single column becomes a short horizontal stroke.
    const points = run.length > 1 ? run : [[x - halfStep, y] as const, [x + halfStep, y] as const];
    const outline = points.map((point) => point.map((px) => px.toFixed(1)).join()).join("L");
    line += `M${outline}`;
    const [from, to] = [points[0]![0], points.at(-1)![0]];
    area += `M${from.toFixed(1)},${height}L${outline}L${to.toFixed(1)},${height}Z`;
  }
  return { line, area };
}
