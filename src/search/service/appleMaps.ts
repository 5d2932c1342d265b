import * as v from "valibot";
import { distanceBetween, isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { i18n } from "@/i18n";
import { SEARCH_API_URL } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import { dropAccessToken, getAccessToken } from "./accessToken";
import { ask, readAnswer } from "./request";

/** For a whole search, its tokens included. */
const TIMEOUT_MS = 10_000;
/** Within this distance a place keeps its name. */
const SAME_PLACE_M = 20;
const UNNAMED = "Unnamed place";

export interface FoundPlace {
  title: string;
  /** Empty where the service gives none. */
  subtitle: string;
  coordinate: LatLng;
  id?: string | undefined;
}

interface PlaceName {
  name: string;
  /** Without the name; empty where nothing else is known. */
  address: string;
}

const text = v.fallback(v.optional(v.string()), undefined);
const lines = v.fallback(v.array(v.string()), []);
const place = v.fallback(
  v.optional(
    v.pipe(v.object({ latitude: v.number(), longitude: v.number() }), v.check(isPosition)),
  ),
  undefined,
);

/** What can't be read of one result costs no other. */
const resultsOf = <S extends v.GenericSchema>(result: S) =>
  v.object({ results: v.fallback(v.array(v.fallback(v.nullable(result), null)), []) });

const suggestions = resultsOf(v.object({ displayLines: lines, location: place, id: text }));
const places = resultsOf(
  v.object({ name: text, formattedAddressLines: lines, coordinate: place, id: text }),
);

async function call<S extends v.GenericSchema>(
  path: string,
  params: Record<string, string>,
  schema: S,
  signal: AbortSignal | undefined,
): Promise<v.InferOutput<S>> {
  const query = new URLSearchParams({ ...params, lang: i18n.language });
  return withinLimits({ timeoutMs: TIMEOUT_MS, signal }, async (limit) => {
    const send = async () =>
      ask(`${SEARCH_API_URL}${path}?${query}`, limit, {
        authorization: `Bearer ${await getAccessToken(limit)}`,
        accept: "application/json",
      });
    let response = await send();
    if (response.status === 401) {
      dropAccessToken();
      response = await send();
      if (response.status === 401) dropAccessToken();
    }
    return readAnswer("The place search", response, schema);
  });
}

const pair = ({ latitude, longitude }: LatLng) => `${latitude},${longitude}`;
const bias = (near: LatLng | null): Record<string, string> =>
  near ? { userLocation: pair(near) } : {};

/** Places for a text that is still being typed, best first; rejects with a `SearchError`. */
export async function searchAutocomplete(
  q: string,
  near: LatLng | null,
  signal?: AbortSignal,
): Promise<FoundPlace[]> {
  if (!q.trim()) return [];
  const params = { q, ...bias(near) };
  const { results } = await call("/v1/searchAutocomplete", params, suggestions, signal);
  return results.flatMap((result) => {
    // Some suggest another search instead of a place.
    if (!result?.location) return [];
    const [title = "", subtitle = ""] = result.displayLines;
    return [{ title, subtitle, coordinate: result.location, id: result.id }];
  });
}

/** Places and addresses for a whole text, best first; rejects with a `SearchError`. */
export async function searchPlaces(
  q: string,
  near: LatLng | null,
  signal?: AbortSignal,
): Promise<FoundPlace[]> {
  if (!q.trim()) return [];
  const params = { q, resultTypeFilter: "Poi,Address", ...bias(near) };
  const { results } = await call("/v1/search", params, places, signal);
  return results.flatMap((result) => {
    if (!result?.coordinate) return [];
    const { name = UNNAMED, formattedAddressLines, coordinate, id } = result;
    return [{ title: name, subtitle: formattedAddressLines.join(", "), coordinate, id }];
  });
}

let latest: { position: LatLng; lang: string; answer: PlaceName | null } | null = null;

/** What a spot is called; null where nothing has a name. Rejects with a `SearchError`. */
export async function reverseGeocode(
  position: LatLng,
  signal?: AbortSignal,
): Promise<PlaceName | null> {
  const lang = i18n.language;
  if (latest?.lang === lang && distanceBetween(latest.position, position) < SAME_PLACE_M) {
    return latest.answer;
  }
  const { results } = await call("/v1/reverseGeocode", { loc: pair(position) }, places, signal);
  const parts = results[0]?.formattedAddressLines ?? [];
  const name = results[0]?.name ?? parts[0];
  const address = parts.filter((part) => part !== name).join(", ");
  const answer = name ? { name, address } : null;
  latest = { position, lang, answer };
  return answer;
}
