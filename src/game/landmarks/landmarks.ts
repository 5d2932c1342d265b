import { i18n } from "@/i18n";
import type { en } from "@/i18n/en";
import type { Pin } from "@/store/types";

const LANDMARK_ID_PREFIX = "lm-";

type Slug = keyof typeof en.landmarks;

/** A famous place that stands among the game's targets like a pin. */
export interface Landmark extends Pick<
  Pin,
  "id" | "name" | "latitude" | "longitude" | "category" | "photoUri" | "createdAt"
> {
  region: string;
  isLandmark: true;
}

const PLACES: readonly (readonly [slug: Slug, latitude: number, longitude: number])[] = [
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

/** Their names are read in the language of the moment. */
export const LANDMARKS: readonly Landmark[] = PLACES.map(([slug, latitude, longitude]) => ({
  id: LANDMARK_ID_PREFIX + slug,
  get name() {
    return i18n.t(`landmarks.${slug}.name`);
  },
  get region() {
    return i18n.t(`landmarks.${slug}.region`);
  },
  latitude,
  longitude,
  category: "landmark",
  photoUri: null,
  createdAt: 0,
  isLandmark: true,
}));

export function isLandmarkId(id: string | null | undefined): boolean {
  return id?.startsWith(LANDMARK_ID_PREFIX) ?? false;
}

export function getLandmarkById(id: string | null | undefined): Landmark | null {
  return LANDMARKS.find((landmark) => landmark.id === id) ?? null;
}
