import { fromGeojsonVt } from "@maplibre/vt-pbf";
import { clipLine, clipRing } from "../earth/clip.ts";
import { boxOf, isInside, overlaps, tileBox, type Box, type Point } from "../earth/mercator.ts";

const EXTENT = 4096;

/** Margin around a tile, so that wide lines continue on the next one. */
const MARGIN = 1 / 32;

export type Tags = Record<string, string | number | boolean>;

type Feature = { type: 1 | 2 | 3; geometry: never[]; tags: Tags };

/** Clips and encodes features for one vector tile. */
export class TileWriter {
  readonly z: number;
  readonly box: Box;
  private readonly layers: Record<string, { features: Feature[] }> = {};
  private readonly originX: number;
  private readonly originY: number;
  private readonly scale: number;

  constructor(z: number, x: number, y: number) {
    this.z = z;
    this.box = tileBox(z, x, y, MARGIN);
    this.originX = x * 2 ** -z;
    this.originY = y * 2 ** -z;
    this.scale = EXTENT * 2 ** z;
  }

  point(layer: string, [x, y]: Point, tags: Tags) {
    const { minX, minY, maxX, maxY } = this.box;
    if (x < minX || x > maxX || y < minY || y > maxY) return;
    this.add(layer, 1, [this.round([x, y])], tags);
  }

  line(layer: string, points: Point[], tags: Tags) {
    this.lines(layer, [points], tags);
  }

  /** Adds lines with the same tags as one feature, which is smaller. */
  lines(layer: string, lines: Point[][], tags: Tags) {
    const parts = lines
      .flatMap((points) => clipLine(points, this.box))
      .map((part) => this.thin(part, 2))
      .filter((part) => part.length > 1);
    if (parts.length > 0) this.add(layer, 2, parts, tags);
  }

  /** Adds an area. The first ring is its outline, the others are holes. */
  area(layer: string, [outline, ...holes]: Point[][], tags: Tags) {
    const areas = clipRing(outline!, this.box);
    const inner = holes.flatMap((hole) => clipRing(hole, this.box));
    const rings = areas.flatMap((area) => {
      const own = inner.filter(
        (hole) => areas.length === 1 || hole.some((point) => isInside(point, [area])),
      );
      const kept = this.ring(area, true);
      if (kept.length === 0) return [];
      for (const hole of own.flatMap((each) => this.ring(each, false))) {
        const ring = keepApart(hole, kept.slice(1));
        if (ring) kept.push(ring);
      }
      return kept;
    });
    if (rings.length > 0) this.add(layer, 3, rings, tags);
  }

  /** Encodes a ring. Its direction distinguishes outlines from holes. */
  private ring(points: Point[], isArea: boolean): Point[][] {
    const ring = this.thin(points, 3);
    if (ring.length < 3) return [];
    if (signedArea(ring) > 0 !== isArea) ring.reverse();
    return [[...ring, ring[0]!]];
  }

  toBytes(): Uint8Array {
    return fromGeojsonVt(this.layers as Parameters<typeof fromGeojsonVt>[0], {
      version: 2,
      extent: EXTENT,
    });
  }

  private add(layer: string, type: Feature["type"], geometry: unknown[], tags: Tags) {
    this.layers[layer] ??= { features: [] };
    this.layers[layer].features.push({ type, geometry: geometry as never[], tags });
  }

  /** Rounds to tile units: the format has only integers. */
  private round([x, y]: Point): Point {
    return [
      Math.round((x - this.originX) * this.scale),
      Math.round((y - this.originY) * this.scale),
    ];
  }

  /** Leaves out points that lie within a pixel of the last one. */
  private thin(points: Point[], least: number): Point[] {
    const nearest = this.z < 14 ? EXTENT / 512 : 1;
    const kept: Point[] = [];
    points.forEach((point, index) => {
      const next = this.round(point);
      const last = kept.at(-1);
      const distance = last ? Math.abs(next[0] - last[0]) + Math.abs(next[1] - last[1]) : Infinity;
      const isEnd = index === points.length - 1 && least === 2;
      if (distance >= nearest || (isEnd && distance > 0)) kept.push(next);
    });
    return kept;
  }
}

/**
 * Removes the points where a ring crosses others; null if nothing is left. Rounding can close
 * narrow straits, and map engines fill crossing holes wrongly.
 */
function keepApart(ring: Point[], others: Point[][]): Point[] | null {
  const crossing = new Set(others.flatMap((other) => crossingSides(ring, other).flat()));
  if (crossing.size === 0) return ring;
  const rest = ring.slice(1).filter((point) => !crossing.has(point));
  return rest.length < 3 ? null : keepApart([...rest, rest[0]!], others);
}

/** The segments of a ring that cross or touch another ring. */
function crossingSides(ring: Point[], other: Point[]): [Point, Point][] {
  const [box, otherBox] = [boxOf(ring), boxOf(other)];
  if (!overlaps(box, otherBox)) return [];
  const sides = (of: Point[], within: Box) =>
    of.slice(1).flatMap((to, at) => {
      const side: [Point, Point] = [of[at]!, to];
      return overlaps(boxOf(side), within) ? [side] : [];
    });
  const turn = ([ax, ay]: Point, [bx, by]: Point, [cx, cy]: Point) =>
    Math.sign((bx - ax) * (cy - ay) - (by - ay) * (cx - ax));
  const others = sides(other, box);
  return sides(ring, otherBox).filter(([a1, a2]) =>
    others.some(
      ([b1, b2]) =>
        turn(a1, a2, b1) * turn(a1, a2, b2) <= 0 && turn(b1, b2, a1) * turn(b1, b2, a2) <= 0,
    ),
  );
}

/** Positive for a ring that is clockwise on the screen. */
function signedArea(ring: Point[]): number {
  let area = 0;
  let from = ring.at(-1)!;
  for (const to of ring) {
    area += from[0] * to[1] - to[0] * from[1];
    from = to;
  }
  return area;
}
