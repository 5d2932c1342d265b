import { distanceBetween } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";

/** Largest distance between listings of one cache: owners enter the coordinates for each node. */
const SAME_PLACE_M = 60;
const SAME_NAME = 0.72;
/** The same with equal cross-listed codes. */
const SAME_CODE_M = 2000;
/** At least SAME_CODE_M, in degrees of latitude. */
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

/** Score for two listings being the same cache; 0 if they aren't. */
function likeness(a: Geocache, b: Geocache): number {
  const awayM = distanceBetween(a, b);
  if (a.crossListedCode && a.crossListedCode === b.crossListedCode) {
    return awayM <= SAME_CODE_M ? 2 : 0;
  }
  if (awayM > SAME_PLACE_M) return 0;
  const similarity = nameSimilarity(a.name, b.name);
  return similarity >= SAME_NAME ? similarity : 0;
}

function likePairs(listings: readonly Geocache[]) {
  const pairs: { a: Geocache; b: Geocache; match: number }[] = [];
  const byLatitude = listings.toSorted((a, b) => a.latitude - b.latitude);
  for (const [i, a] of byLatitude.entries()) {
    for (let j = i + 1; j < byLatitude.length; j++) {
      const b = byLatitude[j]!;
      if (b.latitude - a.latitude > REACH_DEG) break;
      const match = a.nodeId === b.nodeId ? 0 : likeness(a, b);
      if (match > 0) pairs.push({ a, b, match });
    }
  }
  return pairs.sort((one, other) => other.match - one.match);
}

/** Merges a group into the record of its best-known listing. */
function asOne(group: readonly Geocache[]): Geocache {
  const [leader, ...others] = group.toSorted((a, b) => (b.foundCount ?? 0) - (a.foundCount ?? 0));
  return others.length === 0 ? leader! : { ...leader!, alsoListedOn: others.map(({ uid }) => uid) };
}

/** Merges listings of the same cache from different nodes. Two listings of one node never merge. */
export function mergeListings(listings: readonly Geocache[]): Geocache[] {
  const groups = new Map(listings.map((listing) => [listing, [listing]]));
  for (const { a, b } of likePairs(listings)) {
    const [first, second] = [groups.get(a)!, groups.get(b)!];
    const nodes = new Set([...first, ...second].map(({ nodeId }) => nodeId));
    if (nodes.size < first.length + second.length) continue;
    first.push(...second);
    for (const listing of second) groups.set(listing, first);
  }
  return [...new Set(groups.values())].map(asOne);
}
