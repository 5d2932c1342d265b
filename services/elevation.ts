import { heightM } from "./earth/relief.ts";

const MAX_LOCATIONS = 100;

/** Latitudes that each dataset covers, as the real ones do. */
const DATASETS: Record<string, { south: number; north: number }> = {
  srtm30m: { south: -56, north: 60 },
  mapzen: { south: -90, north: 90 },
};

function refuse(error: string): Response {
  return Response.json({ status: "INVALID_REQUEST", error }, { status: 400 });
}

/** Parses "lat,lng|lat,lng"; null for an invalid position. */
function parseLocations(text: string): [number, number][] | null {
  const places = text.split("|").map((place) => place.split(",").map(Number));
  const valid = places.every(
    ([lat, lng, ...rest]) =>
      Math.abs(lat ?? NaN) <= 90 && Math.abs(lng ?? NaN) <= 180 && rest.length === 0,
  );
  return valid ? (places as [number, number][]) : null;
}

/**
 * Stands in for the elevation API, with the heights that the map's terrain shows.
 * GET /v1/<dataset>[,<dataset>]?locations=… : the first dataset with a height
 * answers.
 */
export function elevation(request: Request): Response | null {
  const url = new URL(request.url);
  const names = /^\/v1\/([\w,-]+)$/.exec(url.pathname)?.[1]?.split(",");
  // Another service's paths begin with "/v1/" too.
  if (!names?.some((name) => Object.hasOwn(DATASETS, name))) return null;
  const unknown = names.find((name) => !Object.hasOwn(DATASETS, name));
  if (unknown) return refuse(`Dataset '${unknown}' not in config.`);
  const places = parseLocations(url.searchParams.get("locations") ?? "");
  if (!places) return refuse("No valid locations provided.");
  if (places.length > MAX_LOCATIONS) {
    return refuse(`Too many locations provided (${places.length}), the limit is ${MAX_LOCATIONS}.`);
  }
  const results = places.map(([lat, lng]) => {
    const dataset = names.find((name) => {
      const { south, north } = DATASETS[name]!;
      return lat >= south && lat <= north;
    });
    return {
      elevation: dataset ? Math.round(heightM(lat, lng) * 10) / 10 : null,
      location: { lat, lng },
      dataset: dataset ?? names[0],
    };
  });
  return Response.json({ status: "OK", note: "Made-up heights of a local stand-in.", results });
}
