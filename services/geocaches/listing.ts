/*
 * Turns a made-up cache into the record that one node sends. A full record is built for each call
 * and then cut down to the requested fields. A cache that both nodes list looks slightly different
 * on the second one, while its number, and so the part of the code after the prefix, stays the
 * same.
 */
import { chances, pick } from "../earth/chance.ts";
import { type Cache, type NodeName, NODES } from "./caches.ts";

const DAY_MS = 86_400_000;

const COMMENTS = [
  ["Found it", "Quick find on the way home. <b>Thanks</b> for the cache!"],
  ["Found it", "Took us three tries &ndash; look <i>up</i>, not down.<br />Left a coin."],
  ["Didn't find it", "Searched for half an hour &amp; found only nettles."],
  ["Comment", "The path is muddy after rain."],
  ["Needs maintenance", "The log book is wet."],
] as const;

/**
 * The number in base 36 follows the node's prefix: 1295 becomes "ZZ". The service parses codes
 * back and compares them with this result, so both sides must change together.
 */
export const codeOf = (node: NodeName, { number }: Cache) =>
  NODES[node] + number.toString(36).toUpperCase();

function description({ name, owner }: Cache): string {
  return `<style>p { color: #123 }</style>
<p>Welcome to the <b>${name}</b> &mdash; a made-up cache, hidden by ${owner.replace("&", "&amp;")}.</p>
<ul><li>Park at the &quot;lower&quot; gate.</li><li>Bring a pen &amp; good shoes.</li></ul>
<script>document.title = "Not a word of this";</script>
<p>Write &lt;3 into the log if you liked it.</p>`;
}

function logs({ number, finds }: Cache) {
  const next = chances(number, 21);
  const count = Math.min(10, finds);
  return Array.from({ length: count }, (_, i) => {
    const [type, comment] = pick(COMMENTS, next());
    return {
      uuid: `${number}-${i}`,
      date: new Date(Date.now() - (i * 9 + next() * 8) * DAY_MS).toISOString(),
      user: { username: pick(["Heron", "bergziege", "two_left_boots", "Piotr"], next()) },
      type,
      comment,
    };
  });
}

/** The listing of a cache on one node. On the second one its name and place differ slightly. */
function members(node: NodeName, cache: Cache): Record<string, unknown> {
  // A cache that only the second node lists is no copy and keeps its name, place and number of
  // finds.
  const isCopy = node === "two" && cache.nodes.length > 1;
  // In degrees of latitude, about 11 metres.
  const shift = isCopy ? 0.0001 : 0;
  const code = codeOf(node, cache);
  return {
    code,
    name: isCopy ? `Traditional: ${cache.name}` : cache.name,
    location: `${(cache.lat - shift).toFixed(6)}|${cache.lng.toFixed(6)}`,
    type: cache.kind,
    status: cache.status,
    difficulty: cache.difficulty,
    terrain: cache.terrain,
    size2: cache.size,
    owner: { uuid: cache.owner, username: cache.owner },
    url: `https://${node}.example.org/${code}`,
    founds: isCopy ? Math.floor(cache.finds / 3) : cache.finds,
    gc_code: null,
    short_description: "",
    description: description(cache),
    hint2: cache.number % 4 > 0 ? "Under the third stone from the left." : "",
    attrnames: cache.number % 3 > 0 ? ["Dogs allowed", "Bring a torch"] : [],
    latest_logs: logs(cache),
  };
}

/** The requested fields of a listing, separated by "|". */
export function listingOf(node: NodeName, cache: Cache, fields: string | null) {
  const all = members(node, cache);
  const names = (fields ?? "code|name|location|type|status").split("|");
  // A field missing from the record is sent as null, while an empty text stays as it is.
  return Object.fromEntries(names.map((name) => [name, all[name] ?? null]));
}
