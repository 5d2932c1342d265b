import type { Geocache } from "./geocache";
import type { GeocacheError } from "./GeocacheError";
import type { GeocacheSize, GeocacheSource, GeocacheType } from "./kinds";

export interface ProviderCapabilities {
  maxResultsPerRequest: number;
  maxRadiusKm: number;
  supportsUserFoundState: boolean;
  supportsPagination: boolean;
  allowsOfflineStorage: boolean;
  /** Credit line, shown under the results. */
  attribution: string;
}

export interface GeocacheSearchOptions {
  /** Absent or empty: any. */
  types?: readonly GeocacheType[];
  sizes?: readonly GeocacheSize[];
  difficultyMin?: number;
  difficultyMax?: number;
  terrainMin?: number;
  terrainMax?: number;
  excludeFound?: boolean;
  /** Only false admits caches that are disabled or archived. */
  activeOnly?: boolean;
  /** RESULTS_PER_PAGE if absent. */
  limit?: number;
  /** Cursor of the previous result, for the next page. */
  cursor?: string;
  signal?: AbortSignal;
}

export interface GeocacheSearchResult {
  /** Nearest first. */
  caches: Geocache[];
  /** Absent after the last page. */
  nextCursor?: string;
  /** Failures of some providers while others answered. */
  partialErrors?: GeocacheError[];
}

/** A service that lists geocaches. Its requests reject with a `GeocacheError`. */
export interface GeocacheProvider {
  id: string;
  source: GeocacheSource;
  displayName: string;
  capabilities: ProviderCapabilities;
  isConfigured: () => boolean;
  searchNearby: (
    latitude: number,
    longitude: number,
    radiusKm: number,
    options: GeocacheSearchOptions,
  ) => Promise<GeocacheSearchResult>;
  /** The listing in full. */
  getCacheDetails: (code: string, signal?: AbortSignal) => Promise<Geocache>;
}

/** Caches per page of results. */
export const RESULTS_PER_PAGE = 50;
