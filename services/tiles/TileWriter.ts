import { fromGeojsonVt } from "@maplibre/vt-pbf";
import { clipLine, clipRing } from "../earth/clip.ts";
import { tileBox, type Box, type Point } from "../earth/mercator.ts";

const EXTENT = 4096;

/** Drawn beyond the tile's sides, so that wide lines and their ends meet the neighbour's. */
const MARGIN = 1 / 32;

export type Tags = Record<string, string | number | boolean>;

type Feature = { type: 1 | 2 | 3; geometry: never[]; tags: Tags };

/** Collects features given on the whole map, and cuts, rounds and packs them for one tile. */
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

  /** Many lines with the same tags take little room as one feature. */
  lines(layer: string, lines: Point[][], tags: Tags) {
    const parts = lines
      .flatMap((points) => clipLine(points, this.box))
      .map((part) => this.thin(part, 2))
      .filter((part) => part.length > 1);
    if (parts.length > 0) this.add(layer, 2, parts, tags);
  }

  /** The first ring encloses the area, the others are holes in it. */
  area(layer: string, rings: Point[][], tags: Tags) {
    const parts: Point[][] = [];
    for (const [index, ring] of rings.entries()) {
      const part = this.thin(clipRing(ring, this.box), 3);
      if (part.length < 3) {
        if (index === 0) return;
        continue;
      }
      // Readers tell holes from areas by the way their points run.
      if (signedArea(part) > 0 !== (index === 0)) part.reverse();
      part.push(part[0]!);
      parts.push(part);
    }
    this.add(layer, 3, parts, tags);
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

  /** Readers expect whole numbers; fractions distort shapes without an error. */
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

/** Above zero when the points run clockwise on the screen. */
function signedArea(ring: Point[]): number {
  let area = 0;
  let from = ring.at(-1)!;
  for (const to of ring) {
    area += from[0] * to[1] - to[0] * from[1];
    from = to;
  }
  return area;
}
