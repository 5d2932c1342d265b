/** Stands in for the elevation API. The heights are made up, the same every time for a place. */

const MAX_LOCATIONS = 100;

/** Latitudes that each dataset covers, as the real ones do. */
const DATASETS: Record<string, { south: number; north: number }> = {
  srtm30m: { south: -56, north: 60 },
  mapzen: { south: -90, north: 90 },
};

/** Waves that run across the globe, so that no height jumps at a pole or at the date line. */
const WAVES = [
  { lengthKm: 900, heightM: 420, direction: [0.36, 0.48, 0.8] },
  { lengthKm: 140, heightM: 260, direction: [-0.6, 0.64, 0.48] },
  { lengthKm: 23, heightM: 130, direction: [0.8, -0.36, 0.48] },
  { lengthKm: 4.1, heightM: 45, direction: [0.48, 0.8, -0.36] },
  { lengthKm: 0.9, heightM: 9, direction: [-0.64, -0.48, 0.6] },
] as const;

const EARTH_RADIUS_KM = 6371;

function madeUpHeightM(latitude: number, longitude: number): number {
  const lat = (latitude * Math.PI) / 180;
  const lng = (longitude * Math.PI) / 180;
  const place = [Math.cos(lat) * Math.cos(lng), Math.cos(lat) * Math.sin(lng), Math.sin(lat)];
  let heightM = 380;
  for (const wave of WAVES) {
    const alongKm =
      EARTH_RADIUS_KM * wave.direction.reduce((sum, part, axis) => sum + part * place[axis]!, 0);
    heightM += wave.heightM * Math.sin((2 * Math.PI * alongKm) / wave.lengthKm);
  }
  return Math.round(Math.max(0, heightM) * 10) / 10;
}

function refuse(error: string): Response {
  return Response.json({ status: "INVALID_REQUEST", error }, { status: 400 });
}

/** "lat,lng|lat,lng"; null when a place is none on Earth. */
function parseLocations(text: string): [number, number][] | null {
  const places = text.split("|").map((place) => place.split(",").map(Number));
  const valid = places.every(
    ([lat, lng, ...rest]) =>
      Math.abs(lat ?? NaN) <= 90 && Math.abs(lng ?? NaN) <= 180 && rest.length === 0,
  );
  return valid ? (places as [number, number][]) : null;
}

/** GET /v1/<dataset>[,<dataset>]?locations=… : the first dataset with a height answers. */
export function elevation(request: Request): Response | null {
  const url = new URL(request.url);
  const names = /^\/v1\/([\w,-]+)$/.exec(url.pathname)?.[1]?.split(",");
  if (!names) return null;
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
      elevation: dataset ? madeUpHeightM(lat, lng) : null,
      location: { lat, lng },
      dataset: dataset ?? names[0],
    };
  });
  return Response.json({ status: "OK", note: "Made-up heights of a local stand-in.", results });
}
