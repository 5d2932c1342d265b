/*
 * Fetches pages of caches around a point and the details of a single cache from a listing node.
 * Both functions only assemble parameters: callNode sends them and checks the reply, and the
 * readers turn it into the app's records. Nothing is remembered between calls, so the caller
 * passes next back as the offset of the following page and stops at null.
 */
import * as v from "valibot";
import type { LatLng } from "@/geo/types";
import type { Geocache, GeocacheDetails } from "@/geocaching/model/geocache";
import { GeocacheError } from "@/geocaching/model/GeocacheError";
import { GEOCACHE_NODES, type ListingNode } from "@/platform/listingNodes";
import { callNode } from "./callNode";
import {
  DETAIL_FIELDS,
  detailsSchema,
  listingSchema,
  readDetails,
  readListing,
  sizeWords,
  SUMMARY_FIELDS,
  typeWords,
} from "./readListing";

const RESULTS_PER_PAGE = 50;
/** Largest offset that the nodes accept. */
const MOST_RESULTS = 500;
const LATEST_LOGS = "10";

/** A search; empty types or sizes mean any. */
export interface GeocacheQuery {
  center: LatLng;
  radiusKm: number;
  types: readonly string[];
  sizes: readonly string[];
  difficultyMax: number;
  terrainMax: number;
}

interface ListingPage {
  caches: Geocache[];
  /** Offset of the next page; null after the last one. */
  next: number | null;
}

/** Undefined for 5, which excludes nothing. */
const ratingsUpTo = (most: number) => (most < 5 ? `1-${most}` : undefined);

/**
 * A listing that fails its schema becomes null and is skipped later, so the rest of the page
 * survives. A reply without results fails as a whole.
 */
const pageSchema = v.object({
  results: v.record(v.string(), v.fallback(v.nullable(listingSchema), null)),
  more: v.fallback(v.boolean(), false),
});

/** A page of a node's active caches, nearest first. */
export async function searchNearby(
  node: ListingNode,
  { center, radiusKm, types, sizes, difficultyMax, terrainMax }: GeocacheQuery,
  offset: number,
  signal: AbortSignal,
): Promise<ListingPage> {
  // toFixed keeps exponents out of the center, as 1e-7 would otherwise be written that way.
  // Undefined filters are left out by JSON.stringify and so don't restrict the search.
  const search = {
    center: `${center.latitude.toFixed(6)}|${center.longitude.toFixed(6)}`,
    radius: radiusKm,
    limit: RESULTS_PER_PAGE,
    offset,
    type: typeWords(types),
    size2: sizeWords(sizes),
    difficulty: ratingsUpTo(difficultyMax),
    terrain: ratingsUpTo(terrainMax),
  };
  const params = {
    search_method: "services/caches/search/nearest",
    search_params: JSON.stringify(search),
    retr_method: "services/caches/geocaches",
    retr_params: JSON.stringify({ fields: SUMMARY_FIELDS }),
    wrap: "true",
  };
  const method = "caches/shortcuts/search_and_retrieve";
  const { results, more } = await callNode(node, method, params, pageSchema, signal);
  // Not counted from the results: some caches may have disappeared meanwhile.
  const next = offset + RESULTS_PER_PAGE;
  // Offset 400 leads to 450, but 450 leads to null even if the node has more, because 500 is not
  // below MOST_RESULTS.
  return {
    caches: Object.values(results).flatMap((listing) =>
      listing ? readListing(node.id, listing) : [],
    ),
    next: more && next < MOST_RESULTS ? next : null,
  };
}

export async function getCacheDetails(
  { nodeId, code }: Geocache,
  signal: AbortSignal,
): Promise<GeocacheDetails> {
  // A record can name a node that isn't in the list; it is refused here before any request.
  const node = GEOCACHE_NODES.find(({ id }) => id === nodeId);
  if (!node) throw new GeocacheError("other", `This build has no node ${nodeId}.`);
  const params = { cache_code: code, fields: DETAIL_FIELDS, lpc: LATEST_LOGS };
  return readDetails(await callNode(node, "caches/geocache", params, detailsSchema, signal));
}
