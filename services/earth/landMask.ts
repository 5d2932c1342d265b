/*
 * Collects where the outlines cross the centre line of each grid row, then paints between pairs of
 * sorted crossings. Each further ring around a square flips it, so a lake inside land becomes
 * water and an island in that lake land again.
 */
import { type Box, type Point } from "./mercator.ts";
import { outlinesIn } from "./shores.ts";

/**
 * Rasterises land, lakes and their islands on a grid 2^level squares wide. Returns a function that
 * tells whether the square of a point is land.
 */
export function landMask(
  box: Box,
  zoom: number,
  level: number,
  waters: "all" | "sea" = "all",
): (point: Point) => boolean {
  const scale = 2 ** level;
  const left = Math.floor(box.minX * scale);
  const top = Math.floor(box.minY * scale);
  const width = Math.ceil(box.maxX * scale) - left;
  const height = Math.ceil(box.maxY * scale) - top;
  const { land, lakes, islands } = outlinesIn(box, zoom);
  const crossings: number[][] = Array.from({ length: height }, () => []);
  for (const ring of waters === "sea" ? land : [...land, ...lakes, ...islands]) {
    let from = ring.at(-1)!;
    for (const to of ring) {
      const [upper, lower] = from[1] < to[1] ? [from, to] : [to, from];
      // Takes the rows whose centres lie between the ends: from 1.2 to 3.7 squares, with `top` 0,
      // these are rows 1 to 3. A level segment gets no rows, which also avoids a division by zero
      // below.
      const last = Math.min(height, Math.ceil(lower[1] * scale - 0.5) - top);
      const first = Math.max(0, Math.ceil(upper[1] * scale - 0.5) - top);
      for (let row = first; row < last; row++) {
        const share = ((top + row + 0.5) / scale - upper[1]) / (lower[1] - upper[1]);
        crossings[row]!.push((upper[0] + (lower[0] - upper[0]) * share) * scale - left);
      }
      from = to;
    }
  }
  const painted = new Uint8Array(width * height);
  crossings.forEach((line, row) => {
    line.sort((a, b) => a - b);
    for (let index = 0; index + 1 < line.length; index += 2) {
      // Clamped only here, because dropping crossings outside the grid earlier would break the
      // pairs.
      const start = Math.max(0, Math.round(line[index]!));
      const end = Math.min(width, Math.round(line[index + 1]!));
      if (end > start) painted.fill(1, row * width + start, row * width + end);
    }
  });
  return ([x, y]) => {
    const column = Math.floor(x * scale) - left;
    const row = Math.floor(y * scale) - top;
    if (column < 0 || row < 0 || column >= width || row >= height) return false;
    return painted[row * width + column] === 1;
  };
}
