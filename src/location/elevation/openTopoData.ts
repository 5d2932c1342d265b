/*
 * Builds the requests to the elevation service and turns its replies into altitudes. Single and
 * batch lookups share one request function, which applies the time limit, checks the status and
 * replaces unusable heights with null. The two callers then decide what a gap means: an error for
 * a single place, a null entry in a batch. Failures leave here as one error type.
 */
import { ELEVATION_API_URL } from "@/platform/buildSettings";
import { withinLimits, type RequestLimits } from "@/platform/network";
import { ElevationLookupError, NoElevationError, toLookupError } from "./ElevationLookupError";

export interface ElevationLookupResult {
  /** Metres above mean sea level. */
  altitudeMsl: number;
  accuracyMeters: number;
  source: string;
  fetchedAt: number;
}

export interface ElevationPoint {
  lat: number;
  lng: number;
}

const SINGLE_DATASET = "srtm30m";
/** "srtm30m" has heights only between these latitudes. */
const [SINGLE_SOUTH_END, SINGLE_NORTH_END] = [-56, 60];
/** The server takes each height from the first dataset that has one. */
const BATCH_DATASETS = "srtm30m,mapzen";
const SINGLE_TIMEOUT_MS = 5000;
const BATCH_TIMEOUT_MS = 15_000;
const MAX_LOCATIONS = 100;
/** Values outside this range mark missing data. */
const [LOWEST_ALTITUDE_M, HIGHEST_ALTITUDE_M] = [-450, 9000];

/**
 * The reply is foreign data, so its fields stay unknown until they are checked.
 */
interface Reply {
  status?: unknown;
  error?: unknown;
  results?: unknown;
}

/** The altitudes of a reply, null where there is no usable one. */
async function request(
  datasets: string,
  locations: string,
  limits: RequestLimits,
): Promise<(number | null)[]> {
  if (!ELEVATION_API_URL) throw new ElevationLookupError("This build has no elevation service.");
  try {
    // Commas and bars stay unencoded: the service requires it.
    const url = `${ELEVATION_API_URL}/v1/${datasets}?locations=${locations}`;
    const reply = await withinLimits(limits, async (signal) => {
      const response = await fetch(url, { signal });
      // Comes before the parsing: the body of an error response need not be JSON.
      if (!response.ok) throw new ElevationLookupError(`HTTP ${response.status}`);
      return (await response.json()) as Reply | null;
    });
    // The service reports some errors in the body of a successful response. A body of null also
    // ends here, with the status "undefined".
    if (reply?.status !== "OK") {
      const reason = reply?.error ? `: ${String(reply.error)}` : "";
      throw new ElevationLookupError(`API status ${String(reply?.status)}${reason}`);
    }
    // A missing list becomes an empty one, which the callers recognise as a missing height or a
    // wrong count.
    return Array.isArray(reply.results) ? reply.results.map(usableAltitude) : [];
  } catch (error) {
    // Errors thrown above pass unchanged; those of the network, the parser or an abort are
    // wrapped.
    throw toLookupError(error);
  }
}

/**
 * The sea floor must be handled before the range check: -3200 m from "mapzen" gives 0, whereas the
 * range alone would make it null.
 */
function usableAltitude(result: { elevation?: unknown; dataset?: unknown } | null): number | null {
  const altitude = result?.elevation;
  // This is the sea floor: for land below sea level, "srtm30m" has the height.
  if (result?.dataset === "mapzen" && Number(altitude) < 0) return 0;
  const isPossible =
    typeof altitude === "number" && altitude >= LOWEST_ALTITUDE_M && altitude <= HIGHEST_ALTITUDE_M;
  return isPossible ? altitude : null;
}

export const openTopoDataProvider = {
  name: `opentopodata-${SINGLE_DATASET}`,
  batchSource: `opentopodata-${BATCH_DATASETS}`,
  maxLocationsPerRequest: MAX_LOCATIONS,
  minRequestIntervalMs: 1100,

  async getElevation(
    latitude: number,
    longitude: number,
    signal?: AbortSignal,
  ): Promise<ElevationLookupResult> {
    const limits = { timeoutMs: SINGLE_TIMEOUT_MS, signal };
    // Both limits are included. Elsewhere the lookup uses the combined datasets, and the result
    // names them as its source.
    const isCovered = latitude >= SINGLE_SOUTH_END && latitude <= SINGLE_NORTH_END;
    const datasets = isCovered ? SINGLE_DATASET : BATCH_DATASETS;
    const [altitudeMsl] = await request(datasets, `${latitude},${longitude}`, limits);
    // The loose comparison covers both null, for an unusable height, and undefined, for an empty
    // list.
    if (altitudeMsl == null) throw new NoElevationError("No elevation in response");
    return {
      altitudeMsl,
      accuracyMeters: 10,
      source: isCovered ? this.name : this.batchSource,
      fetchedAt: Date.now(),
    };
  },

  async getElevations(points: ElevationPoint[], signal?: AbortSignal): Promise<(number | null)[]> {
    // No points need no request.
    if (points.length === 0) return [];
    if (points.length > MAX_LOCATIONS) {
      throw new ElevationLookupError(`Too many locations (${points.length} > ${MAX_LOCATIONS})`);
    }
    const locations = points.map(({ lat, lng }) => `${lat.toFixed(6)},${lng.toFixed(6)}`).join("|");
    const limits = { timeoutMs: BATCH_TIMEOUT_MS, signal };
    const altitudes = await request(BATCH_DATASETS, locations, limits);
    // Heights belong to points by their index alone, so with a different count they could be
    // assigned to the wrong places.
    if (altitudes.length !== points.length) {
      throw new ElevationLookupError(`Expected ${points.length} results, got ${altitudes.length}`);
    }
    return altitudes;
  },
};
