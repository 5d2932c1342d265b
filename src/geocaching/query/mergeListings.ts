import { distanceBetween } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";

/** People type the same place anew for each node. */
const SAME_PLACE_M = 60;
const SAME_NAME = 0.72;
/** A code that both listings name leaves no doubt, unless one of them has it wrong. */
const SAME_CODE_M = 2000;
/** More degrees of latitude than that distance. */
const REACH_DEG = 0.019;

const TYPE_WORDS =
  "multi|mystery|quiz|puzzle|event|virtual|earthcache|webcam|traditional|letterbox|wherigo";
const TYPE_TAG = new RegExp(
  `^\\s*(?:[[(]\\s*(?:${TYPE_WORDS})\\s*[\\])]|(?:${TYPE_WORDS})\\s*[:–-])\\s*`,
);

/** Without accents, capitals, signs and a type in front, in any script. */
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

/** From 0 to 1, by the pairs of letters that both have. */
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

/** How surely two listings are of one cache: 0 where they aren't. */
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

/** The listing that most people know speaks for the others. */
function asOne(group: readonly Geocache[]): Geocache {
  const [leader, ...others] = group.toSorted((a, b) => (b.foundCount ?? 0) - (a.foundCount ?? 0));
  return others.length === 0 ? leader! : { ...leader!, alsoListedOn: others.map(({ uid }) => uid) };
}

/**
 * One record for each cache, whichever nodes list it. A node lists no cache twice: two of its listings
 * stay two, however alike they are.
 */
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
