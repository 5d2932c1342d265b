import { landMask } from "./landMask.ts";
import { boxOf, grown, mapWidthM, overlaps, tileBox, type Point } from "./mercator.ts";
import { outlinesIn } from "./shores.ts";
import { distance } from "./waters.ts";

/** Half the width of a valley, by the rank of its river. */
const VALLEY_M = [7000, 6000, 4500, 3500];

/** Distance from the shore at which the land has its full height. */
const COAST_M = 3500;

/** Distances are sampled on a grid for each tile of this zoom. */
const ZOOM = 8;
const LEVEL = 8;
const SQUARES = 2 ** LEVEL;
const SIDE = SQUARES + 1;

type Cell = { valley: Float32Array; inland: Float32Array };

const CELLS_KEPT = 80;
const cells = new Map<number, Cell>();

function measureCell(column: number, row: number): Cell {
  const box = tileBox(ZOOM, column, row);
  const widthM = mapWidthM((box.minY + box.maxY) / 2);
  const scale = 2 ** ZOOM * SQUARES;
  const [left, top] = [column * SQUARES, row * SQUARES];

  /** Writes the distances of the grid points around a line, as a share of `reachM`. */
  function measure(shares: Float32Array, line: Point[], reachM: number) {
    const reach = reachM / widthM;
    for (let index = 1; index < line.length; index++) {
      const [from, to] = [line[index - 1]!, line[index]!];
      const near = grown(boxOf([from, to]), reach);
      if (!overlaps(near, box)) continue;
      const lastRow = Math.min(SQUARES, Math.floor(near.maxY * scale) - top);
      const lastColumn = Math.min(SQUARES, Math.floor(near.maxX * scale) - left);
      for (let j = Math.max(0, Math.ceil(near.minY * scale) - top); j <= lastRow; j++) {
        for (let i = Math.max(0, Math.ceil(near.minX * scale) - left); i <= lastColumn; i++) {
          const share = distance([(left + i) / scale, (top + j) / scale], from, to) / reach;
          const at = j * SIDE + i;
          if (share < shares[at]!) shares[at] = share;
        }
      }
    }
  }

  const { land, rivers } = outlinesIn(box, ZOOM - 1);
  const valley = new Float32Array(SIDE * SIDE).fill(1);
  rivers.forEach((lines, rank) => {
    for (const line of lines) measure(valley, line, VALLEY_M[rank]!);
  });
  const inland = new Float32Array(SIDE * SIDE).fill(1);
  for (const shore of land) measure(inland, [...shore, shore[0]!], COAST_M);
  const isLand = landMask(grown(box, 1 / scale), ZOOM - 1, ZOOM + LEVEL, "sea");
  inland.forEach((_, at) => {
    const corner: Point = [(left + (at % SIDE)) / scale, (top + Math.floor(at / SIDE)) / scale];
    if (!isLand(corner)) inland[at] = 0;
  });
  return { valley, inland };
}

function between(grid: Float32Array, u: number, v: number): number {
  const [i, j] = [Math.floor(u), Math.floor(v)];
  const [p, q] = [u - i, v - j];
  const at = j * SIDE + i;
  const upper = grid[at]! * (1 - p) + grid[at + 1]! * p;
  const lower = grid[at + SIDE]! * (1 - p) + grid[at + SIDE + 1]! * p;
  return upper * (1 - q) + lower * q;
}

/**
 * `valley` is 0 at a river and 1 outside its valley; `inland` is 0 at the sea and 1 well inland.
 */
export function heightFactors(x: number, y: number): { valley: number; inland: number } {
  const scale = 2 ** ZOOM;
  const column = Math.min(scale - 1, Math.floor(x * scale));
  const row = Math.max(0, Math.min(scale - 1, Math.floor(y * scale)));
  const key = column * scale + row;
  let cell = cells.get(key);
  if (!cell) {
    cell = measureCell(column, row);
    if (cells.size > CELLS_KEPT) cells.clear();
    cells.set(key, cell);
  }
  const u = (x * scale - column) * SQUARES;
  const v = Math.max(0, Math.min(SQUARES - 1e-6, (y * scale - row) * SQUARES));
  return { valley: between(cell.valley, u, v), inland: between(cell.inland, u, v) };
}
