import { Worker } from "node:worker_threads";
import type { Delivery, Order } from "./worker.ts";

const MAX_ZOOM = { tiles: 14, terrain: 15 };

const TYPES = { tiles: "application/x-protobuf", terrain: "image/png" };

const TILES_KEPT = 800;

/** The latest tiles asked for, the oldest first. */
const made = new Map<string, Promise<Uint8Array>>();

const waiting = new Map<number, PromiseWithResolvers<Uint8Array>>();
let worker: Worker | undefined;
let lastId = 0;

/** Tiles are made beside the thread that answers requests. */
function startWorker(): Worker {
  const started = new Worker(new URL("./worker.ts", import.meta.url), {
    // What the worker needs takes about half of it; without a limit it tidies up too late.
    resourceLimits: { maxOldGenerationSizeMb: 320 },
  });
  started.on("message", ({ id, bytes, error }: Delivery) => {
    const { resolve, reject } = waiting.get(id)!;
    waiting.delete(id);
    if (bytes) resolve(bytes);
    else reject(new Error(error));
  });
  started.unref();
  return started;
}

function make(order: Omit<Order, "id">): Promise<Uint8Array> {
  worker ??= startWorker();
  const id = ++lastId;
  const result = Promise.withResolvers<Uint8Array>();
  waiting.set(id, result);
  worker.postMessage({ id, ...order } satisfies Order);
  return result.promise;
}

function tileJson(base: string): Response {
  return Response.json({
    tilejson: "3.0.0",
    name: "Made-up streets",
    tiles: [`${base}/tiles/{z}/{x}/{y}.pbf`],
    minzoom: 0,
    maxzoom: MAX_ZOOM.tiles,
    attribution: "Made-up streets · Natural Earth · GeoNames",
  });
}

/** GET /planet: the TileJSON of /tiles/…; GET /terrain/…: heights as pictures. */
export function tiles(request: Request): Promise<Response> | Response | null {
  const { pathname, origin } = new URL(request.url);
  if (pathname === "/planet") return tileJson(origin);
  const parts = /^\/(tiles|terrain)\/(\d+)\/(\d+)\/(\d+)\.(pbf|png)$/.exec(pathname);
  if (!parts) return null;
  const kind = parts[1] as Order["kind"];
  const [z, x, y] = parts.slice(2, 5).map(Number) as [number, number, number];
  if (z > MAX_ZOOM[kind] || x >= 2 ** z || y >= 2 ** z) {
    return new Response("There is no such tile.", { status: 404 });
  }
  let bytes = made.get(pathname);
  if (!bytes) {
    bytes = make({ kind, z, x, y });
    if (made.size > TILES_KEPT) made.delete(made.keys().next().value!);
    made.set(pathname, bytes);
  }
  return bytes.then(
    (body) =>
      new Response(body as Uint8Array<ArrayBuffer>, { headers: { "content-type": TYPES[kind] } }),
  );
}
