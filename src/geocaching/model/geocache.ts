import type { LatLng } from "@/geo/types";
import type { GeocacheLogType, GeocacheSize, GeocacheStatus, GeocacheType } from "./kinds";

/** A cache as a search finds it. */
export interface Geocache extends LatLng {
  /** Unique over all nodes; stored with pins. */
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
  /** Code of the same cache in the largest listing network. */
  crossListedCode: string | null;
  /** The other listings of the same cache. */
  alsoListedOn: readonly string[];
}

export interface GeocacheLog {
  id: string;
  username: string;
  /** Null if unknown. */
  loggedAt: number | null;
  type: GeocacheLogType;
  text: string;
}

/** Details that a search doesn't return. */
export interface GeocacheDetails {
  /** Current status; it may have changed since the search. */
  status: GeocacheStatus;
  description: string;
  hint: string;
  attributes: readonly string[];
  logs: readonly GeocacheLog[];
}
