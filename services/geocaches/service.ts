/*
 * Answers geocache searches and single listings for two nodes. The path selects the node and the
 * method, and a consumer key is required before either runs. Both methods send records from
 * listingOf(), and refusals share one JSON shape. Other paths and unknown methods give null
 * instead of a response. Searches in a few one-degree squares get a prepared failure or a long
 * delay instead of results.
 */
import { toMap } from "../earth/mercator.ts";
import { awayKm } from "../search/found.ts";
import { type Cache, cacheOf, cachesAround, NODES, type NodeName } from "./caches.ts";
import { codeOf, listingOf } from "./listing.ts";

const refuse = (status: number, developer_message: string, parameter?: string) =>
  Response.json(
    { error: { developer_message, reason_stack: ["bad_request"], status, parameter } },
    { status },
  );

/**
 * The refusal is built at once, but the timer hands it to resolve only after 30 seconds.
 */
const silence = () =>
  new Promise<Response>((resolve) => setTimeout(resolve, 30_000, refuse(503, "Too late")));

/** Special replies to searches in the Gulf of Guinea, by latitude and longitude in whole degrees. */
const SAMPLES: Record<string, (node: NodeName) => Response | Promise<Response> | null> = {
  "-1,0": (node) => (node === "two" ? silence() : null),
  "-1,1": () => new Response("<h1>Out of order</h1>", { status: 503 }),
  "-1,2": () => refuse(429, "Too many requests"),
  "-1,3": () => refuse(400, "This key is not known.", "consumer_key"),
};

/**
 * Without a filter every value passes; "a|b" accepts either of the two.
 */
const isAmong = (list: unknown, value: string) =>
  typeof list !== "string" || list.split("|").includes(value);

function isWithin(range: unknown, rating: number): boolean {
  if (typeof range !== "string") return true;
  // Both ends count: "2-4" accepts 2 and 4. Without a dash, "to" is undefined and the comparison
  // rejects every rating.
  const [from, to] = range.split("-").map(Number);
  return rating >= from! && rating <= to!;
}

function search(node: NodeName, query: URLSearchParams): Response | Promise<Response> {
  const asked = JSON.parse(query.get("search_params") ?? "{}") as Record<string, unknown>;
  const { fields } = JSON.parse(query.get("retr_params") ?? "{}") as { fields?: string };
  const [lat, lng] = String(asked["center"]).split("|").map(Number);
  // The condition is negated so that NaN is refused too, which is what a missing or unreadable
  // center turns into.
  if (!(Math.abs(lat!) <= 90 && Math.abs(lng!) <= 180)) return refuse(400, "Where?", "center");
  // Rounding down makes each key stand for a whole square: -0.5|1.2 becomes "-1,1". A sample may
  // also return null, and the normal search then goes on.
  const sample = SAMPLES[`${Math.floor(lat!)},${Math.floor(lng!)}`]?.(node);
  if (sample) return sample;
  const radiusKm = Number(asked["radius"]);
  const here = toMap(lng!, lat!);
  const distance = (cache: Cache) => awayKm(here, toMap(cache.lng, cache.lat));
  const found = cachesAround(lat!, lng!, radiusKm)
    .filter(
      (cache) =>
        cache.nodes.includes(node) &&
        distance(cache) <= radiusKm &&
        isAmong(asked["type"], cache.kind) &&
        isAmong(asked["size2"], cache.size) &&
        isWithin(asked["difficulty"], cache.difficulty) &&
        isWithin(asked["terrain"], cache.terrain),
    )
    .sort((a, b) => distance(a) - distance(b));
  // The matches are sorted by distance before they are cut, so later pages lie farther out. Offset
  // 100 and limit 50 send the matches at indexes 100 to 149, and "more" is true from 151 matches
  // on.
  const offset = Number(asked["offset"] ?? 0);
  const end = offset + Number(asked["limit"] ?? 100);
  const page = found.slice(offset, end);
  return Response.json({
    results: Object.fromEntries(
      page.map((cache) => [
        codeOf(node, cache),
        // Some turn out to be archived or disabled only when they are opened.
        listingOf(node, { ...cache, status: "Available" }, fields ?? null),
      ]),
    ),
    more: found.length > end,
  });
}

function detail(node: NodeName, query: URLSearchParams): Response {
  const code = query.get("cache_code") ?? "";
  const number = parseInt(code.slice(NODES[node].length), 36);
  const cache = Number.isInteger(number) ? cacheOf(number) : null;
  // parseInt ignores case and stops at the first character it can't read, so several spellings
  // lead to the same number. Building the code again accepts only the exact one, with this node's
  // prefix.
  if (!cache?.nodes.includes(node) || codeOf(node, cache) !== code) {
    return refuse(400, "This cache does not exist.", "cache_code");
  }
  return Response.json(listingOf(node, cache, query.get("fields")));
}

/** Two sample OKAPI nodes with made-up caches: the search around a place, and one listing in full. */
export function geocaches(request: Request): Response | Promise<Response> | null {
  const { pathname, searchParams } = new URL(request.url);
  const [, node, method] =
    /^\/geocaches\/(one|two)\/okapi\/services\/caches\/(.+)$/.exec(pathname) ?? [];
  if (!node) return null;
  if (!searchParams.get("consumer_key")) return refuse(400, "Who asks?", "consumer_key");
  if (method === "shortcuts/search_and_retrieve") return search(node as NodeName, searchParams);
  if (method === "geocache") return detail(node as NodeName, searchParams);
  return null;
}
