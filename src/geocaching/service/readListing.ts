/*
 * Translates between the words of a listing API and the app's own kinds. Searches turn filters
 * into API words and request the field lists; the schemas then validate what comes back, and the
 * two read functions map it to the app's model. Most invalid members fall back to a default, but a
 * listing without a code or a valid position is rejected.
 */
import * as v from "valibot";
import { isPosition } from "@/geo/geodesy";
import type { Geocache, GeocacheDetails, GeocacheLog } from "@/geocaching/model/geocache";
import type {
  GeocacheLogType,
  GeocacheSize,
  GeocacheStatus,
  GeocacheType,
} from "@/geocaching/model/kinds";
import { plainText } from "./plainText";

/** The API's names of the app's types. */
const TYPES: Record<string, GeocacheType> = {
  Traditional: "traditional",
  Multi: "multi",
  Quiz: "mystery",
  Virtual: "virtual",
  Event: "event",
  Webcam: "webcam",
  Moving: "moving",
  Own: "owncache",
};
/**
 * Two words share one kind, so a filter for "large" asks for "large|xlarge".
 */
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
 * Attending an event counts as a find; words not listed here become "other".
 */
const LOG_TYPES: Record<string, GeocacheLogType> = {
  "Found it": "found",
  Attended: "found",
  "Didn't find it": "not-found",
};

/** The API's names of the filtered kinds; undefined without a filter. */
function wordsFor<Kind extends string>(table: Record<string, Kind>, kinds: readonly string[]) {
  // The result follows the table's order, not the filter's: sizes ["large", "nano"] give
  // "nano|large|xlarge".
  const words = Object.keys(table).filter((word) => kinds.includes(table[word]!));
  return words.length > 0 ? words.join("|") : undefined;
}
export const typeWords = (types: readonly string[]) => wordsFor(TYPES, types);
export const sizeWords = (sizes: readonly string[]) => wordsFor(SIZES, sizes);

/** Invalid members fall back, so that the rest of a listing is kept. */
const text = v.fallback(v.nullish(v.string(), ""), "");
/**
 * Numeric strings aren't converted: "3" becomes null.
 */
const number = v.fallback(v.nullish(v.number(), null), null);
const person = v.fallback(v.nullish(v.object({ username: text }), null), null);

/**
 * No fallback here, unlike the other members: a cache without a position can't be shown by
 * distance, so a failed check fails the listing.
 */
const place = v.pipe(
  v.string(),
  v.transform((location) => {
    // "47.5|8.25" gives 47.5 and 8.25; "47.5" alone leaves the longitude NaN.
    const [latitude = NaN, longitude = NaN] = location.split("|").map(parseFloat);
    return { latitude, longitude };
  }),
  v.check(isPosition),
);

/**
 * Keep in step with `listingSchema`: a text or number left out here would silently take its
 * fallback.
 */
export const SUMMARY_FIELDS =
  "code|name|location|type|difficulty|terrain|size2|owner|url|founds|gc_code";
export const listingSchema = v.object({
  code: v.pipe(v.string(), v.nonEmpty()),
  name: text,
  location: place,
  type: text,
  difficulty: number,
  terrain: number,
  size2: text,
  owner: person,
  url: text,
  founds: number,
  gc_code: text,
});

export function readListing(
  nodeId: string,
  { code, name, location, ...listing }: v.InferOutput<typeof listingSchema>,
): Geocache {
  // The node is part of the uid, so equal codes on two nodes stay apart. A difficulty or terrain
  // of 0 means that none was given.
  return {
    uid: `opencaching:${nodeId}:${code}`,
    nodeId,
    code,
    name: name.trim() || code,
    ...location,
    type: TYPES[listing.type] ?? "other",
    size: SIZES[listing.size2] ?? "unknown",
    difficulty: listing.difficulty ?? 0,
    terrain: listing.terrain ?? 0,
    ownerName: listing.owner?.username ?? "",
    url: listing.url,
    foundCount: listing.founds,
    crossListedCode: listing.gc_code || null,
    alsoListedOn: [],
  };
}

const logSchema = v.object({
  uuid: text,
  date: text,
  user: person,
  type: text,
  comment: text,
});

export const DETAIL_FIELDS = "status|description|short_description|hint2|attrnames|latest_logs";
/**
 * A malformed log becomes null by itself, whereas one attribute that isn't a string empties the
 * whole list.
 */
export const detailsSchema = v.object({
  status: text,
  description: text,
  short_description: text,
  hint2: text,
  attrnames: v.fallback(v.array(v.string()), []),
  latest_logs: v.fallback(v.array(v.fallback(v.nullable(logSchema), null)), []),
});

export function readDetails(listing: v.InferOutput<typeof detailsSchema>): GeocacheDetails {
  return {
    status: STATUSES[listing.status] ?? "unknown",
    description: plainText(listing.description) || listing.short_description,
    hint: listing.hint2.trim(),
    attributes: listing.attrnames,
    logs: listing.latest_logs.flatMap((log, index): GeocacheLog[] => {
      // `index` still counts skipped logs, so an id made from it is the log's place in the answer.
      if (!log) return [];
      const loggedAt = Date.parse(log.date);
      return [
        {
          id: log.uuid || `${index}`,
          username: log.user?.username || "?",
          loggedAt: Number.isFinite(loggedAt) ? loggedAt : null,
          type: LOG_TYPES[log.type] ?? "other",
          text: plainText(log.comment),
        },
      ];
    }),
  };
}
