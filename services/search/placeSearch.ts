/*
 * Serves the three search paths: suggestions, full results and the address of a position. Both
 * kinds of search go through find, which scores towns and nearby places together and sorts them,
 * so the later steps can rely on the best result being first. Positions are parsed into map points
 * on entry and turned back into degrees for the answer.
 */
import { toLatitude, toLongitude, toMap, type Point } from "../earth/mercator.ts";
import { awayKm, type Found } from "./found.ts";
import { wordsOf } from "./match.ts";
import { addressOf, findNearby } from "./nearby.ts";
import { findTowns } from "./towns.ts";

const MOST_SUGGESTIONS = 10;
const MOST_RESULTS = 20;
const REGION_KM = 60;

/** Parses "lat,lng"; null for an invalid position. */
function parsePlace(text: string | null): Point | null {
  // A missing longitude stays NaN, which fails the comparison below: "47.37" alone gives null, as
  // does no text at all.
  const [lat = NaN, lng = NaN] = (text ?? "").split(",").map(Number);
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? toMap(lng, lat) : null;
}

/** Rounds to about 0.1 m. */
const rounded = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

const coordinate = ([x, y]: Point) => ({
  latitude: rounded(toLatitude(y)),
  longitude: rounded(toLongitude(x)),
});

function find(query: string, near: Point | null, lang: string): Found[] {
  const words = wordsOf(query);
  if (words.length === 0) return [];
  // Towns and nearby places are scored on one scale; without a position, only towns are searched.
  const found = [...findTowns(words, near, lang), ...(near ? findNearby(words, near, lang) : [])];
  return found.sort((a, b) => b.score - a.score);
}

/** Leaves out distant results if there are nearby ones. */
function ofRegion(found: Found[], near: Point | null): Found[] {
  const isNear = ({ place }: Found) => near !== null && awayKm(near, place) < REGION_KM;
  // The best result decides: if it is a distant town, nothing is dropped, even with nearby places
  // further down.
  return found[0] && isNear(found[0]) ? found.filter(isNear) : found;
}

/** Searches real towns, and the generated streets and shops near the user. */
export function placeSearch(request: Request): Response | null {
  const { pathname, searchParams } = new URL(request.url);
  const lang = searchParams.get("lang") ?? "en";
  const query = searchParams.get("q") ?? "";
  const near = parsePlace(searchParams.get("userLocation"));
  if (pathname === "/v1/searchAutocomplete") {
    const results = find(query, near, lang)
      .slice(0, MOST_SUGGESTIONS)
      .map(({ id, name, address, place }) => ({
        id,
        displayLines: [name, address.join(", ")],
        location: coordinate(place),
      }));
    return Response.json({ results });
  }
  if (pathname === "/v1/search") {
    const results = ofRegion(find(query, near, lang), near)
      .slice(0, MOST_RESULTS)
      .map(({ id, name, address, kind, place }) => ({
        id,
        name,
        formattedAddressLines: address,
        coordinate: coordinate(place),
        poiCategory: kind,
      }));
    return Response.json({ results });
  }
  if (pathname !== "/v1/reverseGeocode") return null;
  const place = parsePlace(searchParams.get("loc"));
  if (!place) return new Response("Which place?", { status: 400 });
  // The first address line becomes the name: a house if a street is close, else the town. With no
  // lines, the results are empty.
  const [name, ...address] = addressOf(place, lang);
  const answer = { name, formattedAddressLines: address, coordinate: coordinate(place) };
  return Response.json({ results: name ? [answer] : [] });
}
