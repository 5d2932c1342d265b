import type { LatLng } from "@/geo/types";
import type { GeocacheLogType, GeocacheSize, GeocacheStatus, GeocacheType } from "./kinds";

/** A cache as a search finds it. */
export interface Geocache extends LatLng {
  /** Tells the listing from all others of any node; pins keep it. */
  uid: string;
  nodeId: string;
  /** The listing's own name within its node. */
  code: string;
  name: string;
  type: GeocacheType;
  size: GeocacheSize;
  /** From 1 to 5 in half steps; 0 where the listing has none. */
  difficulty: number;
  terrain: number;
  ownerName: string;
  url: string;
  foundCount: number | null;
  /** Under which it is listed in the network that most caches of the world belong to. */
  crossListedCode: string | null;
  /** The other listings of the same cache. */
  alsoListedOn: readonly string[];
}

export interface GeocacheLog {
  id: string;
  username: string;
  /** Null where the listing doesn't say. */
  loggedAt: number | null;
  type: GeocacheLogType;
  text: string;
}

/** What only the listing itself tells. */
export interface GeocacheDetails {
  /** As it is now: the cache may have gone since the search. */
  status: GeocacheStatus;
  description: string;
  hint: string;
  attributes: readonly string[];
  logs: readonly GeocacheLog[];
}
