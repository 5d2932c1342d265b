/**
 * A point on the square web Mercator map: x from 0 in the west to 1, y from 0 in the north to 1.
 */
export type Point = [x: number, y: number];

export type Box = { minX: number; minY: number; maxX: number; maxY: number };

const EARTH_CIRCUMFERENCE_M = 40_075_017;

/** Latitudes are clamped to this, since the poles are at infinity. */
const MAX_LATITUDE = 89.5;

export function toMap(longitude: number, latitude: number): Point {
  const sin = Math.sin((Math.max(-MAX_LATITUDE, Math.min(MAX_LATITUDE, latitude)) * Math.PI) / 180);
  return [longitude / 360 + 0.5, 0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)];
}

export function toLatitude(y: number): number {
  return (Math.atan(Math.sinh((1 - 2 * y) * Math.PI)) * 180) / Math.PI;
}

export function toLongitude(x: number): number {
  return (x - Math.floor(x)) * 360 - 180;
}

/** Circumference of the Earth at this y, in metres: the width of the map. */
export function mapWidthM(y: number): number {
  return EARTH_CIRCUMFERENCE_M / Math.cosh((1 - 2 * y) * Math.PI);
}

export function distanceM([ax, ay]: Point, [bx, by]: Point): number {
  return Math.hypot(ax - bx, ay - by) * mapWidthM((ay + by) / 2);
}

/** The box of a map tile, with a margin in tile widths around it. */
export function tileBox(z: number, x: number, y: number, margin = 0): Box {
  const size = 2 ** -z;
  return {
    minX: (x - margin) * size,
    minY: (y - margin) * size,
    maxX: (x + 1 + margin) * size,
    maxY: (y + 1 + margin) * size,
  };
}

export function boxOf(points: Point[]): Box {
  const box = { minX: Infinity, minY: Infinity, maxX: -Infinity, maxY: -Infinity };
  for (const [x, y] of points) {
    if (x < box.minX) box.minX = x;
    if (x > box.maxX) box.maxX = x;
    if (y < box.minY) box.minY = y;
    if (y > box.maxY) box.maxY = y;
  }
  return box;
}

export function overlaps(a: Box, b: Box): boolean {
  return a.minX <= b.maxX && a.maxX >= b.minX && a.minY <= b.maxY && a.maxY >= b.minY;
}

export function covers(outer: Box, inner: Box): boolean {
  return (
    outer.minX <= inner.minX &&
    outer.maxX >= inner.maxX &&
    outer.minY <= inner.minY &&
    outer.maxY >= inner.maxY
  );
}

/** Whether a place lies inside an odd number of the rings. */
export function isInside([x, y]: Point, rings: Point[][]): boolean {
  let inside = false;
  for (const ring of rings) {
    let from = ring.at(-1)!;
    for (const to of ring) {
      if (
        from[1] > y !== to[1] > y &&
        x < from[0] + ((to[0] - from[0]) * (y - from[1])) / (to[1] - from[1])
      ) {
        inside = !inside;
      }
      from = to;
    }
  }
  return inside;
}

export function grown({ minX, minY, maxX, maxY }: Box, by: number): Box {
  return { minX: minX - by, minY: minY - by, maxX: maxX + by, maxY: maxY + by };
}

/** The tiles of a zoom that a box touches. */
export function tilesIn(box: Box, z: number): [x: number, y: number][] {
  const last = 2 ** z - 1;
  const at = (share: number) => Math.max(0, Math.min(last, Math.floor(share * 2 ** z)));
  const tiles: [number, number][] = [];
  for (let y = at(box.minY); y <= at(box.maxY); y++) {
    for (let x = at(box.minX); x <= at(box.maxX); x++) tiles.push([x, y]);
  }
  return tiles;
}
