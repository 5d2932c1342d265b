/*
 * Answers requests for map tiles and terrain pictures. Both handlers give serve a path pattern, a
 * largest zoom and a maker; it reads the numbers from the path, checks them and sends the maker's
 * bytes. A null means that the path belongs to neither handler's pattern, which differs from a 404
 * for a tile outside the map.
 */
import { SAMPLE_CREDITS } from "../../src/platform/buildSettings.ts";
import { makeTile } from "./makeTile.ts";
import { makeTerrain } from "./terrain.ts";

const MAX_ZOOM = 14;
const TERRAIN_MAX_ZOOM = 15;

function tileJson(base: string): Response {
  return Response.json({
    tilejson: "3.0.0",
    name: "Made-up streets",
    tiles: [`${base}/tiles/{z}/{x}/{y}.pbf`],
    minzoom: 0,
    maxzoom: MAX_ZOOM,
    attribution: SAMPLE_CREDITS.text,
  });
}

type Maker = (z: number, x: number, y: number) => Uint8Array;

function serve(request: Request, path: RegExp, maxZoom: number, make: Maker, type: string) {
  const parts = path.exec(new URL(request.url).pathname);
  if (!parts) return null;
  const [z, x, y] = parts.slice(1).map(Number) as [number, number, number];
  // The patterns admit digits alone, so only the upper ends need a check: at zoom 2, x and y run
  // from 0 to 3.
  if (z > maxZoom || x >= 2 ** z || y >= 2 ** z) {
    return new Response("There is no such tile.", { status: 404 });
  }
  const bytes = make(z, x, y) as Uint8Array<ArrayBuffer>;
  return new Response(bytes, { headers: { "content-type": type } });
}

/** GET /planet: the TileJSON; GET /tiles/<z>/<x>/<y>.pbf: a tile in the OpenMapTiles schema. */
export function tiles(request: Request): Response | null {
  const { pathname, origin } = new URL(request.url);
  // The tile address in the TileJSON is built from the request's own origin, so it works on
  // whatever host and port was asked.
  if (pathname === "/planet") return tileJson(origin);
  const path = /^\/tiles\/(\d+)\/(\d+)\/(\d+)\.pbf$/;
  return serve(request, path, MAX_ZOOM, makeTile, "application/x-protobuf");
}

/** GET /elevation-tiles-prod/terrarium/<z>/<x>/<y>.png: heights in terrarium form. */
export function terrain(request: Request): Response | null {
  const path = /^\/elevation-tiles-prod\/terrarium\/(\d+)\/(\d+)\/(\d+)\.png$/;
  return serve(request, path, TERRAIN_MAX_ZOOM, makeTerrain, "image/png");
}
