import { boxOf, grown, mapWidthM, overlaps, tileBox, type Point } from "./mercator.ts";
import { outlinesIn } from "./shores.ts";
import { distance } from "./waters.ts";

/** From a river of each rank up to where its valley ends. */
const REACH_M = [7000, 6000, 4500, 3500];

/** Known at the corners of this many squares along a tile's side. */
const ZOOM = 8;
const SQUARES = 256;
const SIDE = SQUARES + 1;

const CELLS_KEPT = 80;
const cells = new Map<string, Float32Array>();

function survey(column: number, row: number): Float32Array {
  const shares = new Float32Array(SIDE * SIDE).fill(1);
  const box = tileBox(ZOOM, column, row);
  const widthM = mapWidthM((box.minY + box.maxY) / 2);
  const scale = 2 ** ZOOM * SQUARES;
  const [left, top] = [column * SQUARES, row * SQUARES];
  outlinesIn(box, ZOOM - 1).rivers.forEach((lines, rank) => {
    const reach = REACH_M[rank]! / widthM;
    for (const line of lines) {
      line.forEach((to, index) => {
        const from = line[index - 1];
        if (!from) return;
        const near = grown(boxOf([from, to]), reach);
        if (!overlaps(near, box)) return;
        const lastRow = Math.min(SQUARES, Math.floor(near.maxY * scale) - top);
        const lastColumn = Math.min(SQUARES, Math.floor(near.maxX * scale) - left);
        for (let j = Math.max(0, Math.ceil(near.minY * scale) - top); j <= lastRow; j++) {
          for (let i = Math.max(0, Math.ceil(near.minX * scale) - left); i <= lastColumn; i++) {
            const corner: Point = [(left + i) / scale, (top + j) / scale];
            const share = distance(corner, from, to) / reach;
            const at = j * SIDE + i;
            if (share < shares[at]!) shares[at] = share;
          }
        }
      });
    }
  });
  return shares;
}

/** 0 at a river, 1 where its valley has ended. */
export function aboveValley(x: number, y: number): number {
  const scale = 2 ** ZOOM;
  const column = Math.min(scale - 1, Math.floor(x * scale));
  const row = Math.max(0, Math.min(scale - 1, Math.floor(y * scale)));
  const key = `${column}/${row}`;
  let cell = cells.get(key);
  if (!cell) {
    cell = survey(column, row);
    if (cells.size > CELLS_KEPT) cells.clear();
    cells.set(key, cell);
  }
  const u = (x * scale - column) * SQUARES;
  const v = Math.max(0, Math.min(SQUARES - 1e-6, (y * scale - row) * SQUARES));
  const [i, j] = [Math.floor(u), Math.floor(v)];
  const [p, q] = [u - i, v - j];
  const at = j * SIDE + i;
  const upper = cell[at]! * (1 - p) + cell[at + 1]! * p;
  const lower = cell[at + SIDE]! * (1 - p) + cell[at + SIDE + 1]! * p;
  return upper * (1 - q) + lower * q;
}
