import { distanceBetween } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";
import type { GeocacheSource } from "@/geocaching/model/kinds";

/** Largest distance between listings of one cache: owners enter the coordinates for each node. */
const SAME_PLACE_M = 60;
const SAME_NAME = 0.72;
/** Maximum distance between two listings of one cache if their cross-listed codes are equal. */
const SAME_CODE_M = 2000;
/** Degrees of latitude that are at least SAME_CODE_M long. */
const REACH_DEG = 0.019;

const TYPE_WORDS =
  "multi|mystery|quiz|puzzle|event|virtual|earthcache|webcam|traditional|letterbox|wherigo";
const TYPE_TAG = new RegExp(
  `^\\s*(?:[[(]\\s*(?:${TYPE_WORDS})\\s*[\\])]|(?:${TYPE_WORDS})\\s*[:–-])\\s*`,
);

/** Lower case, without accents, punctuation and a leading type; keeps letters of every script. */
export function normalizeName(name: string): string {
  return name
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase()
    .replace(TYPE_TAG, "")
    .replace(/[^\p{L}\p{M}\p{N}]+/gu, " ")
    .trim();
}

function pairsOf(text: string): Map<string, number> {
  const pairs = new Map<string, number>();
  for (let i = 0; i + 1 < text.length; i++) {
    const pair = text.slice(i, i + 2);
    pairs.set(pair, (pairs.get(pair) ?? 0) + 1);
  }
  return pairs;
}

/** Dice coefficient of letter pairs, 0 to 1. */
export function nameSimilarity(a: string, b: string): number {
  const [first, second] = [normalizeName(a), normalizeName(b)];
  if (first === "" || second === "") return 0;
  if (first === second) return 1;
  if (first.length < 2 || second.length < 2) return 0;
  const known = pairsOf(first);
  let shared = 0;
  for (const [pair, count] of pairsOf(second)) shared += Math.min(count, known.get(pair) ?? 0);
  return (2 * shared) / (first.length + second.length - 2);
}

const isCrossListed = (a: Geocache, b: Geocache): boolean =>
  a.crossListedGcCode === b.code ||
  b.crossListedGcCode === a.code ||
  (a.crossListedGcCode !== undefined && a.crossListedGcCode === b.crossListedGcCode);

export function isSameCache(a: Geocache, b: Geocache): boolean {
  if (a.uid === b.uid) return true;
  const awayM = distanceBetween(a, b);
  if (isCrossListed(a, b)) return awayM <= SAME_CODE_M;
  return awayM <= SAME_PLACE_M && nameSimilarity(a.name, b.name) >= SAME_NAME;
}

/** The sources and nodes of a record, as "opencaching:de". */
const listingsOf = ({ source, nodeId, alsoListedOn = [] }: Geocache): string[] => [
  nodeId ? `${source}:${nodeId}` : source,
  ...alsoListedOn,
];

const hasCommonNode = (a: readonly Geocache[], b: readonly Geocache[]): boolean => {
  const nodes = new Set(a.flatMap(listingsOf));
  return b.flatMap(listingsOf).some((node) => nodes.has(node));
};

/** Pairs of the same cache, the most similar ones first. */
function samePairs(caches: readonly Geocache[]) {
  const pairs: { a: Geocache; b: Geocache; match: number }[] = [];
  const byLatitude = [...caches].sort((a, b) => a.latitude - b.latitude);
  for (const [i, a] of byLatitude.entries()) {
    for (let j = i + 1; j < byLatitude.length; j++) {
      const b = byLatitude[j]!;
      if (b.latitude - a.latitude > REACH_DEG) break;
      if (!isSameCache(a, b) || hasCommonNode([a], [b])) continue;
      pairs.push({ a, b, match: isCrossListed(a, b) ? 2 : nameSimilarity(a.name, b.name) });
    }
  }
  return pairs.sort((one, other) => other.match - one.match);
}

/** Fields that a merged record takes from another listing where its own has none. */
const SHARED_FIELDS = [
  "rating",
  "recommendations",
  "favoritePoints",
  "trackableCount",
  "notFoundCount",
  "foundCount",
  "requiresLogPassword",
  "crossListedGcCode",
  "hint",
  "description",
] as const satisfies (keyof Geocache)[];

const SOURCE_RANK: Record<GeocacheSource, number> = { groundspeak: 0, opencaching: 1 };

const byRank = (a: Geocache, b: Geocache): number =>
  Number(b.hasFullDetail) - Number(a.hasFullDetail) ||
  SOURCE_RANK[a.source] - SOURCE_RANK[b.source] ||
  (b.foundCount ?? 0) - (a.foundCount ?? 0);

function merge(leader: Geocache, follower: Geocache): Geocache {
  const shared = SHARED_FIELDS.map((field) => [field, leader[field] ?? follower[field]]);
  const [, ...others] = [...listingsOf(leader), ...listingsOf(follower)];
  return {
    ...leader,
    ...(Object.fromEntries(shared) as Partial<Geocache>),
    foundByUser: leader.foundByUser || (follower.foundByUser ?? leader.foundByUser),
    alsoListedOn: [...new Set(others)],
  };
}

/**
 * Merges listings of the same cache from different nodes, the most similar ones first. Two listings
 * of one node never merge.
 */
export function dedupeCaches(caches: readonly Geocache[]): Geocache[] {
  const uids = new Set<string>();
  const listings = caches.filter(({ uid }) => !uids.has(uid) && uids.add(uid));
  const groups = new Map(listings.map((listing) => [listing, [listing]]));
  for (const { a, b } of samePairs(listings)) {
    const [first, second] = [groups.get(a)!, groups.get(b)!];
    if (hasCommonNode(first, second)) continue;
    first.push(...second);
    for (const listing of second) groups.set(listing, first);
  }
  // Of equals, the first one leads.
  const byLead = (a: Geocache, b: Geocache) =>
    byRank(a, b) || listings.indexOf(a) - listings.indexOf(b);
  return [...new Set(groups.values())].map((group) => group.sort(byLead).reduce(merge));
}
