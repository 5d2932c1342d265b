/*
 * Offers single lookups, cached by rounded position, and batches, which are split into chunks and
 * sent through one queue. The queue and its last start time are shared by all users of this
 * module; single lookups don't wait in it.
 */
import { createSerialQueue } from "@/lib/serialQueue";
import { wait } from "@/lib/wait";
import {
  type ElevationPoint,
  type ElevationLookupResult,
  openTopoDataProvider,
} from "./openTopoData";

interface ElevationBatch {
  /** One altitude per point, null where the service has none. */
  elevations: (number | null)[];
  source: string;
}

const CACHE_MS = 3_600_000;
const provider = openTopoDataProvider;

const cache = new Map<string, ElevationLookupResult>();

function cacheKey(latitude: number, longitude: number): string {
  // Four decimals are about 11 m of latitude, so small jitter of the position hits the same entry.
  return [latitude, longitude].map((deg) => Math.round(deg * 10_000) / 10_000).join(",");
}

export async function getElevation(
  latitude: number,
  longitude: number,
  signal?: AbortSignal,
): Promise<ElevationLookupResult> {
  const key = cacheKey(latitude, longitude);
  const known = cache.get(key);
  if (known && Date.now() - known.fetchedAt < CACHE_MS) return known;
  const result = await provider.getElevation(latitude, longitude, signal);
  // Reached only after a success, so a failed lookup is tried again next time.
  cache.set(key, result);
  return result;
}

const enqueue = createSerialQueue();
let lastPacedStartMs = -Infinity;

/** Runs requests one after another, at the rate limit of the public service. */
export const paced = <T>(request: () => Promise<T>): Promise<T> =>
  enqueue(async () => {
    // Counts from start to start: after a request that took 10 ms, 1090 ms remain. The initial
    // -Infinity lets the first one start at once.
    const waitMs = lastPacedStartMs + provider.minRequestIntervalMs - performance.now();
    if (waitMs > 0) await wait(waitMs);
    lastPacedStartMs = performance.now();
    return request();
  });

export async function getElevations(
  points: ElevationPoint[],
  signal?: AbortSignal,
): Promise<ElevationBatch> {
  const elevations: (number | null)[] = [];
  for (let from = 0; from < points.length; from += provider.maxLocationsPerRequest) {
    const chunk = points.slice(from, from + provider.maxLocationsPerRequest);
    // One chunk at a time keeps the altitudes in the order of the points. A failing chunk rejects
    // the whole batch.
    elevations.push(...(await paced(() => provider.getElevations(chunk, signal))));
  }
  return { elevations, source: provider.batchSource };
}
