import type en from "@/i18n/tables/en.json";

/** Prefixes of target ids. A pin has its own id, without a prefix. */
export const LANDMARK_ID_PREFIX = "lm-";
export const COUNTRY_ID_PREFIX = "cc-";

type Id = string | null | undefined;
type Slug = keyof typeof en.landmarks;

export const LANDMARK_PLACES: readonly (readonly [
  slug: Slug,
  latitude: number,
  longitude: number,
])[] = [
  ["eiffel-tower", 48.8584, 2.2945],
  ["statue-of-liberty", 40.6892, -74.0445],
  ["colosseum", 41.8902, 12.4922],
  ["leaning-tower-of-pisa", 43.723, 10.3966],
  ["big-ben", 51.5007, -0.1246],
  ["taj-mahal", 27.1751, 78.0421],
  ["great-pyramid-of-giza", 29.9792, 31.1342],
  ["christ-the-redeemer", -22.9519, -43.2105],
  ["sydney-opera-house", -33.8568, 151.2153],
  ["mount-fuji", 35.3606, 138.7274],
  ["machu-picchu", -13.1631, -72.545],
  ["burj-khalifa", 25.1972, 55.2744],
  ["golden-gate-bridge", 37.8199, -122.4783],
  ["cn-tower", 43.6426, -79.3871],
  ["st-basils-cathedral", 55.7525, 37.6231],
  ["petronas-towers", 3.1579, 101.7117],
  ["chichen-itza", 20.6843, -88.5678],
  ["moai-ahu-tongariki", -27.1256, -109.2769],
  ["acropolis", 37.9715, 23.7267],
];

export function landmarkTargetId(slug: string): string {
  return LANDMARK_ID_PREFIX + slug;
}

export function isLandmarkId(id: Id): boolean {
  return id?.startsWith(LANDMARK_ID_PREFIX) ?? false;
}

/** Whether a record with a pin's fields is a landmark. */
export function isLandmark(record: { id: string; isLandmark?: boolean }): boolean {
  return record.isLandmark === true || isLandmarkId(record.id);
}

/** False for a landmark that this version no longer has. */
export function isKnownLandmarkId(id: string): boolean {
  return LANDMARK_PLACES.some(([slug]) => landmarkTargetId(slug) === id);
}

/** `code` is the country's ISO 3166-1 alpha-2 code. */
export function countryTargetId(code: string): string {
  return COUNTRY_ID_PREFIX + code;
}

export function isCountryId(id: Id): boolean {
  return id?.startsWith(COUNTRY_ID_PREFIX) ?? false;
}

/** Null for the id of a pin or landmark. */
export function countryCodeOf(id: Id): string | null {
  return id?.startsWith(COUNTRY_ID_PREFIX) ? id.slice(COUNTRY_ID_PREFIX.length) : null;
}
