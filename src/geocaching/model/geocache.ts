import type { LatLng } from "@/geo/types";
import type {
  GeocacheLogType,
  GeocacheSize,
  GeocacheSource,
  GeocacheStatus,
  GeocacheType,
} from "./kinds";

/** One listing of a cache. */
export interface Geocache extends LatLng {
  /** The listing's code within its source; details are requested by it. */
  id: string;
  /** Unique over all sources and nodes; stored with pins. */
  uid: string;
  source: GeocacheSource;
  nodeId?: string;
  /** The code shown to the user. */
  code: string;
  name: string;
  type: GeocacheType;
  /** The source's own word for the type; may be empty. */
  rawType: string;
  size: GeocacheSize;
  status: GeocacheStatus;
  /** From 1 to 5 in half steps; 0 where the listing has none. */
  difficulty: number;
  terrain: number;
  ownerName?: string;
  /** The day the cache was hidden. */
  placedAt?: number;
  url?: string;
  /** False for search results, which lack description, hint, attributes and logs. */
  hasFullDetail: boolean;
  /** In clear text. */
  hint?: string;
  description?: string;
  descriptionIsHtml: boolean;
  attributes?: readonly string[];
  logs?: readonly GeocacheLog[];
  /** Only known when the source was asked in a user's name. */
  foundByUser?: boolean;
  foundCount?: number;
  notFoundCount?: number;
  rating?: number;
  recommendations?: number;
  requiresLogPassword?: boolean;
  /** Code of the same cache on Groundspeak. */
  crossListedGcCode?: string;
  /** False if the coordinates are those of a puzzle or a first stage. */
  hasSolvedCoordinates?: boolean;
  fetchedAt: number;
  /** Reserved for paying members of the source. */
  isPremiumOnly?: boolean;
  favoritePoints?: number;
  trackableCount?: number;
  /** Sources and nodes of the listings merged into this one, as "opencaching:de". */
  alsoListedOn?: readonly string[];
}

export interface GeocacheLog {
  id: string;
  username: string;
  /** 0 if unknown. */
  loggedAt: number;
  type: GeocacheLogType;
  text: string;
}
