/*
 * Searches places through the Apple Maps server API and turns its replies into suggestions, places
 * and names of positions. The exported functions build their parameters and go through
 * fetchResults, which puts one time limit around appleFetch and drops unreadable results.
 * appleFetch first obtains an access token, for which getAccessToken trades the auth token from
 * mapsToken, and repeats a call once if the token is refused. The access token and the last
 * geocode live in module variables shared by all callers.
 */
import * as v from "valibot";
import { distanceBetween, isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { i18n } from "@/i18n";
import { SEARCH_API_URL, SEARCH_TOKEN_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import { AppleMapsError, searchErrorKind } from "./AppleMapsError";
import {
  clearCachedAuthToken,
  getAuthToken,
  isValid,
  lifetimeSchema,
  type Token,
  tokenFor,
} from "./mapsToken";
import { readReply, request } from "./request";

/** Timeout of a search, including the requests for its tokens. */
const TIMEOUT_MS = 10_000;
/** Within this distance `reverseGeocode` repeats its last answer. */
const SAME_PLACE_M = 20;
/**
 * Stands in for a missing name in searchPlaces. reverseGeocode returns null instead when it finds
 * neither a name nor an address line.
 */
const UNNAMED = "Unnamed place";
/**
 * Greatest number of characters of an error reply that go into an error message.
 */
const MAX_QUOTE_LENGTH = 200;

/** A suggestion for an incomplete text. Without a coordinate it suggests another search. */
export interface PlaceSuggestion {
  title: string;
  /** Empty if the service gives none. */
  subtitle: string;
  coordinate?: LatLng | undefined;
  id?: string | undefined;
}

/** A place found by a full search. */
export interface PlaceResult {
  name: string;
  formattedAddress?: string | undefined;
  /**
   * Required here, unlike in a suggestion: searchPlaces leaves out results without a readable
   * coordinate.
   */
  coordinate: LatLng;
  poiCategory?: string | undefined;
  id?: string | undefined;
}

export interface ReverseGeocodeResult {
  name: string;
  /** Without the name. */
  formattedAddress?: string | undefined;
}

/**
 * Reused until a minute before it expires. A 401 from the API or from the token exchange clears
 * it.
 */
let cachedAccessToken: Token | null = null;

const accessTokenSchema = v.object({ accessToken: v.string(), expiresInSeconds: lifetimeSchema });

/**
 * Builds the error for a failed reply and quotes the start of its body. A body that can't be read
 * is quoted as empty, so the status is still reported.
 */
async function statusError(request: string, response: Response): Promise<AppleMapsError> {
  const { status } = response;
  const body = await response.text().catch(() => "");
  const message = `${request} ${status}: ${body.slice(0, MAX_QUOTE_LENGTH)}`;
  return new AppleMapsError(searchErrorKind(status), message, { status });
}

/**
 * Returns the cached access token or exchanges the auth token for a new one. The settings are
 * checked first, so a build without them fails before any request.
 */
async function getAccessToken(signal: AbortSignal): Promise<string> {
  if (!SEARCH_API_URL || !SEARCH_TOKEN_URL) {
    throw new AppleMapsError("auth", "This build has no place search.");
  }
  if (isValid(cachedAccessToken)) return cachedAccessToken.text;
  const response = await request(
    `${SEARCH_API_URL}/v1/token`,
    { signal, headers: { authorization: `Bearer ${await getAuthToken(signal)}` } },
    "Network request failed while fetching access token.",
  );
  // The exchange refuses the auth token itself, so that one is dropped too. Otherwise the next
  // search would send the same refused token again.
  if (response.status === 401) {
    cachedAccessToken = null;
    clearCachedAuthToken();
    console.warn(
      "[search] /v1/token returned 401: check the signing key and its identifiers on the token service.",
    );
    const message = "Apple Maps auth token is expired or invalid.";
    throw new AppleMapsError("auth", message, { status: 401 });
  }
  if (!response.ok) throw await statusError("Apple Maps token exchange", response);
  const { accessToken, expiresInSeconds } = await readReply(
    response,
    accessTokenSchema,
    "Apple Maps token exchange returned no accessToken.",
  );
  cachedAccessToken = tokenFor(accessToken, expiresInSeconds);
  return accessToken;
}

/** One call of the API, as JSON. A refused access token is replaced once. */
async function appleFetch(
  path: string,
  params: Record<string, string>,
  signal: AbortSignal,
  retry = true,
): Promise<unknown> {
  // lang comes after the spread, so it wins over a parameter of the same name.
  const query = new URLSearchParams({ ...params, lang: i18n.language });
  const authorization = `Bearer ${await getAccessToken(signal)}`;
  const response = await request(
    `${SEARCH_API_URL}${path}?${query}`,
    { signal, headers: { authorization, accept: "application/json" } },
    "Network request failed.",
  );
  const { ok, status } = response;
  if (ok) return readReply(response, v.unknown(), "Apple Maps returned no JSON.");
  if (status === 429) throw new AppleMapsError("rate", "Apple Maps rate limit (429).", { status });
  if (status !== 401) throw await statusError("Apple Maps", response);
  // Must be cleared before the retry, or getAccessToken would return the refused token again. The
  // retry passes false, so a second 401 ends in the "auth" error below.
  cachedAccessToken = null;
  if (retry) return appleFetch(path, params, signal, false);
  throw new AppleMapsError("auth", "Apple Maps auth failed (401).", { status });
}

/**
 * The fallbacks make a field of the wrong type undefined instead of failing the whole result. A
 * numeric id, for example, is lost while the title next to it stays.
 */
const text = v.fallback(v.optional(v.string()), undefined);
const lines = v.fallback(v.optional(v.array(v.string())), undefined);
/**
 * Also undefined if isPosition refuses the numbers, as for a latitude of 470.
 */
const position = v.fallback(
  v.optional(
    v.pipe(v.object({ latitude: v.number(), longitude: v.number() }), v.check(isPosition)),
  ),
  undefined,
);

/** Results that can't be read become null. */
const resultsOf = <S extends v.GenericSchema>(result: S) =>
  v.object({ results: v.fallback(v.array(v.fallback(v.nullable(result), null)), []) });

const suggestionsSchema = resultsOf(
  v.object({ displayLines: lines, location: position, id: text }),
);
const placesSchema = resultsOf(
  v.object({
    name: text,
    formattedAddressLines: lines,
    coordinate: position,
    poiCategory: text,
    id: text,
  }),
);

/** The readable results of a call. */
async function fetchResults<T>(
  path: string,
  params: Record<string, string>,
  schema: v.GenericSchema<unknown, { results: (T | null)[] }>,
  signal: AbortSignal | undefined,
): Promise<T[]> {
  // The signal passed on as limit reaches the token requests as well as the call and its retry, so
  // they share the 10 s.
  const reply = await withinLimits({ timeoutMs: TIMEOUT_MS, signal }, (limit) =>
    appleFetch(path, params, limit),
  );
  // Removes the nulls that resultsOf put in place of unreadable entries; the order of the others
  // stays.
  return v.parse(schema, reply).results.filter((result) => result !== null);
}

/**
 * The form the API expects for a position, such as "47.5,8.25".
 */
const latLng = ({ latitude, longitude }: LatLng) => `${latitude},${longitude}`;
/** Prefers places near a position. */
const biasTo = (near: LatLng | null | undefined): Record<string, string> =>
  near ? { userLocation: latLng(near) } : {};

/** Suggestions while the user types, in the service's order. Rejects with an `AppleMapsError`. */
export async function searchAutocomplete(
  q: string,
  near?: LatLng | null,
  signal?: AbortSignal,
): Promise<PlaceSuggestion[]> {
  // Blank text needs no tokens and no request. Other text is sent as typed, with its outer spaces.
  if (!q.trim()) return [];
  const params = { q, ...biasTo(near) };
  const results = await fetchResults("/v1/searchAutocomplete", params, suggestionsSchema, signal);
  // The first display line is the title and the second the subtitle; further ones are ignored.
  // Missing lines give empty strings.
  return results.map(({ displayLines: [title = "", subtitle = ""] = [], location, id }) => ({
    title,
    subtitle,
    coordinate: location,
    id,
  }));
}

/** Places and addresses, in the service's order. Rejects with an `AppleMapsError`. */
export async function searchPlaces(
  q: string,
  near?: LatLng | null,
  signal?: AbortSignal,
): Promise<PlaceResult[]> {
  if (!q.trim()) return [];
  const params = { q, resultTypeFilter: "Poi,Address", ...biasTo(near) };
  const results = await fetchResults("/v1/search", params, placesSchema, signal);
  // A result without a coordinate maps to an empty array, which flatMap removes. The address lines
  // are joined, so "Brugg" and "Switzerland" become "Brugg, Switzerland".
  return results.flatMap(({ name = UNNAMED, formattedAddressLines, coordinate, ...result }) =>
    coordinate
      ? { name, formattedAddress: formattedAddressLines?.join(", "), coordinate, ...result }
      : [],
  );
}

/**
 * The last answer with the position and language it was requested for. A null result is an answer
 * too, while a null variable means there has been none yet.
 */
let lastGeocode: { position: LatLng; lang: string; result: ReverseGeocodeResult | null } | null =
  null;

/** The name of a position; null if it has none. Rejects with an `AppleMapsError`. */
export async function reverseGeocode(
  position: LatLng,
  signal?: AbortSignal,
): Promise<ReverseGeocodeResult | null> {
  const lang = i18n.language;
  // A change of language asks again even at the same spot, because names depend on it.
  if (
    lastGeocode?.lang === lang &&
    distanceBetween(lastGeocode.position, position) < SAME_PLACE_M
  ) {
    // lastGeocode keeps its original position here. Small steps therefore add up, and a new
    // request follows once they lead 20 m away from it.
    return lastGeocode.result;
  }
  const params = { loc: latLng(position) };
  const [place] = await fetchResults("/v1/reverseGeocode", params, placesSchema, signal);
  const addressLines = place?.formattedAddressLines ?? [];
  // Without a name the first address line serves as one.
  const name = place?.name ?? addressLines[0];
  // Leaves out lines equal to the name, so "Postweg 3" isn't shown twice. If nothing remains, the
  // empty string becomes undefined.
  const formattedAddress = addressLines.filter((line) => line !== name).join(", ") || undefined;
  const result = name ? { name, formattedAddress } : null;
  // Reached only after a successful call, so a failed one keeps the previous answer and the next
  // call tries again.
  lastGeocode = { position, lang, result };
  return result;
}
