/*
 * Checks raw OKAPI listings and maps them to the app's geocache records. The word tables serve
 * both directions: they translate the words of a listing that is read, and wordsFor turns them
 * round to express a search filter. A listing has to pass listingSchema before geocacheOf builds
 * the record, which takes in detailOf's part only after a request for full detail. A field reaches
 * the record only if it is requested, present in the schema and copied there, so a new one needs
 * all three.
 */
import * as v from "valibot";
import { isPosition } from "@/geo/geodesy";
import type { Geocache, GeocacheLog } from "@/geocaching/model/geocache";
import {
  type GeocacheLogType,
  type GeocacheSize,
  type GeocacheStatus,
  type GeocacheType,
  isDecoyType,
} from "@/geocaching/model/kinds";
import { entryOf } from "@/lib/entryOf";
import { stripHtml } from "./stripHtml";

/** OKAPI's names of the app's types. */
const TYPES: Record<string, GeocacheType> = {
  Traditional: "traditional",
  Multi: "multi",
  Quiz: "mystery",
  Moving: "moving",
  Virtual: "virtual",
  Webcam: "webcam",
  Event: "event",
  Own: "owncache",
};
const SIZES: Record<string, GeocacheSize> = {
  nano: "nano",
  micro: "micro",
  small: "small",
  regular: "regular",
  large: "large",
  xlarge: "large",
  none: "none",
};
const STATUSES: Record<string, GeocacheStatus> = {
  Available: "active",
  "Temporarily unavailable": "disabled",
  Archived: "archived",
};
/**
 * Having attended an event counts as a find, the intention to attend doesn't.
 */
const LOG_TYPES: Record<string, GeocacheLogType> = {
  "Found it": "found",
  Attended: "found",
  "Didn't find it": "not-found",
  Comment: "note",
  Note: "note",
  "Will attend": "note",
  "Needs maintenance": "maintenance",
  "Ready to search": "maintenance",
  "Temporarily unavailable": "maintenance",
  Published: "published",
};

const mapLogType = (type: string): GeocacheLogType => entryOf(LOG_TYPES, type) ?? "other";

/** OKAPI's names of the filtered kinds; undefined if it lacks one of them or there is no filter. */
function wordsFor<Kind extends string>(table: Record<string, Kind>, kinds: readonly Kind[] = []) {
  const known = new Set(Object.values(table));
  // A kind without a word, such as the type "other", can't be expressed. Sending only the
  // remaining words would lose its caches, so the filter is dropped and the node returns more than
  // was asked for.
  if (kinds.length === 0 || !kinds.every((kind) => known.has(kind))) return undefined;
  // A kind with several words yields them all: "large" becomes "large|xlarge".
  return Object.keys(table)
    .filter((word) => kinds.includes(table[word]!))
    .join("|");
}
export const typeWords = (types?: readonly GeocacheType[]) => wordsFor(TYPES, types);
export const sizeWords = (sizes?: readonly GeocacheSize[]) => wordsFor(SIZES, sizes);

export const SUMMARY_FIELDS =
  "code|name|location|type|status|difficulty|terrain|size2|owner|date_hidden|url|founds|notfounds|rating|recommendations|req_passwd|gc_code";
export const FULL_FIELDS = `${SUMMARY_FIELDS}|description|short_description|hint2|attrnames|latest_logs|images|alt_wpts|last_found|attribution_note|needs_maintenance`;

/** Invalid members fall back, so that the rest of a listing is kept. */
const text = v.fallback(v.nullish(v.string(), ""), "");
/**
 * Null and undefined both mean that the node gave no usable value; geocacheOf decides what becomes
 * of them.
 */
const number = v.fallback(v.nullish(v.number()), null);
const flag = v.fallback(v.nullish(v.boolean()), null);
const person = v.fallback(v.nullish(v.object({ username: text }), null), null);

const place = v.pipe(
  v.string(),
  v.transform((location) => {
    // "52.1|13.4" gives latitude 52.1 and longitude 13.4. A missing half becomes NaN and not 0,
    // which would be a valid coordinate.
    const [latitude = NaN, longitude = NaN] = location.split("|").map(parseFloat);
    return { latitude, longitude };
  }),
  v.check(isPosition),
);

const logSchema = v.object({
  uuid: text,
  date: text,
  user: person,
  type: text,
  comment: text,
});

/**
 * Only code and location can make a listing fail, because a record is useless without them. The
 * other fields fall back to an empty or null value, and a malformed log becomes null without
 * affecting its neighbours.
 */
export const listingSchema = v.object({
  code: v.pipe(v.string(), v.nonEmpty()),
  name: text,
  location: place,
  type: text,
  status: text,
  difficulty: number,
  terrain: number,
  size2: text,
  owner: person,
  date_hidden: text,
  url: text,
  founds: number,
  notfounds: number,
  rating: number,
  recommendations: number,
  req_passwd: flag,
  gc_code: text,
  is_found: flag,
  description: text,
  short_description: text,
  hint2: text,
  attrnames: v.fallback(v.array(v.string()), []),
  latest_logs: v.fallback(v.array(v.fallback(v.nullable(logSchema), null)), []),
});
type OkapiListing = v.InferOutput<typeof listingSchema>;

/**
 * Date.parse gives NaN for an empty or malformed date, which becomes undefined. So does the time
 * 0, the start of 1970.
 */
const timeOf = (date: string): number | undefined => Date.parse(date) || undefined;

function logsOf({ code, latest_logs }: OkapiListing): GeocacheLog[] {
  // Null entries are dropped. A log without a uuid gets an id from its place in the reply, such as
  // "OC1-log-2"; it is unique within the listing but can change when the list of logs does.
  return latest_logs.flatMap((log, index) =>
    log
      ? {
          id: log.uuid || `${code}-log-${index}`,
          username: log.user?.username || "?",
          loggedAt: timeOf(log.date) ?? 0,
          type: mapLogType(log.type),
          text: stripHtml(log.comment),
        }
      : [],
  );
}

/** What only the request for a single cache returns. */
function detailOf(listing: OkapiListing): Partial<Geocache> {
  // Some descriptions are only a picture.
  const descriptionIsHtml = stripHtml(listing.description) !== "";
  // If nothing but markup is left of the description, the short one is used and flagged as not
  // being HTML. The hint and the description become undefined when empty.
  return {
    hint: listing.hint2.trim() || undefined,
    description: (descriptionIsHtml ? listing.description : listing.short_description) || undefined,
    descriptionIsHtml,
    attributes: listing.attrnames,
    logs: logsOf(listing),
  };
}

export function geocacheOf(
  nodeId: string,
  listing: OkapiListing,
  hasFullDetail: boolean,
): Geocache {
  const { code } = listing;
  const type = entryOf(TYPES, listing.type) ?? "other";
  // The uid includes the node, as in "opencaching:de:OC1", which keeps equal codes of different
  // nodes apart. The details are spread after descriptionIsHtml so that they can replace its
  // default. Missing counts and ratings stay undefined, not 0, so that a merge can take them from
  // another node's listing.
  return {
    id: code,
    uid: `opencaching:${nodeId}:${code}`,
    source: "opencaching",
    nodeId,
    code,
    name: listing.name.trim() || code,
    ...listing.location,
    type,
    rawType: listing.type,
    size: entryOf(SIZES, listing.size2) ?? "unknown",
    status: entryOf(STATUSES, listing.status) ?? "unknown",
    difficulty: listing.difficulty ?? 0,
    terrain: listing.terrain ?? 0,
    ownerName: listing.owner?.username || undefined,
    placedAt: timeOf(listing.date_hidden),
    url: listing.url || undefined,
    hasFullDetail,
    descriptionIsHtml: false,
    ...(hasFullDetail && detailOf(listing)),
    foundByUser: listing.is_found ?? undefined,
    foundCount: listing.founds ?? undefined,
    notFoundCount: listing.notfounds ?? undefined,
    rating: listing.rating ?? undefined,
    recommendations: listing.recommendations ?? undefined,
    requiresLogPassword: listing.req_passwd ?? undefined,
    crossListedGcCode: listing.gc_code || undefined,
    hasSolvedCoordinates: isDecoyType(type) ? false : undefined,
    fetchedAt: Date.now(),
  };
}
