/*
 * Holds ready-made mock pins, groups and trails as constants that are built once, when the module
 * loads. Rows become pins, and every pin then gets a trail: the first one the long hero trail, the
 * others a short one of the same shape. All times count from the moment of loading, so they don't
 * move on while the app runs. The constants build on each other from top to bottom, so their order
 * has to stay.
 */
import {
  attachTrailPressure,
  PRESSURE_SAMPLE_INTERVAL_MS,
  roundHpa,
} from "@/geo/trail/pressureTimeline";
import type { LatLng, TrailPoint } from "@/geo/types";
import type { Pin, PinGroup, Trail } from "@/store/types";
import { besidePoint, buildHeroTrail, POINT_SPACING_M, mockElevation } from "./heroTrail";

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/**
 * One shared reading keeps the ages of pins, groups and trails consistent.
 */
const LOADED_AT = Date.now();
export const MOCK_GROUP_YOSEMITE_ID = "mock-group-yosemite";
export const MOCK_GROUP_ZION_ID = "mock-group-zion";

export const MOCK_USER_LOCATION: LatLng = { latitude: 37.743, longitude: -119.572 };

type Row = readonly [
  id: string,
  name: string,
  latitude: number,
  longitude: number,
  category: string,
  groupId: string,
  ageMs: number,
];

/**
 * The first row has to remain the hero pin, because `HERO_PIN` is taken by index.
 */
const ROWS: readonly Row[] = [
  [
    "mock-trail-yosemite-falls",
    "Yosemite Falls Trail",
    37.7418,
    -119.6027,
    "route",
    MOCK_GROUP_YOSEMITE_ID,
    3 * HOUR_MS,
  ],
  [
    "mock-1",
    "Campsite at Upper Pines",
    37.7387,
    -119.5654,
    "campground",
    MOCK_GROUP_YOSEMITE_ID,
    4 * DAY_MS,
  ],
  [
    "mock-3",
    "Vernal Fall Viewpoint",
    37.7265,
    -119.5425,
    "binoculars",
    MOCK_GROUP_YOSEMITE_ID,
    8 * DAY_MS,
  ],
  [
    "mock-4",
    "Fishing Spot on Merced River",
    37.7435,
    -119.5889,
    "fish-fins",
    MOCK_GROUP_YOSEMITE_ID,
    15 * DAY_MS,
  ],
  [
    "mock-5",
    "Coffee Shop in Curry Village",
    37.7369,
    -119.5594,
    "mug-hot",
    MOCK_GROUP_YOSEMITE_ID,
    16 * DAY_MS,
  ],
  [
    "mock-6",
    "Half Dome Trail Marker",
    37.7459,
    -119.5332,
    "signs-post",
    MOCK_GROUP_YOSEMITE_ID,
    23 * DAY_MS,
  ],
  [
    "mock-7",
    "Beach at Mirror Lake",
    37.7485,
    -119.5555,
    "umbrella-beach",
    MOCK_GROUP_YOSEMITE_ID,
    42 * DAY_MS,
  ],
  [
    "mock-zion-1",
    "Angels Landing Trailhead",
    37.269,
    -112.9518,
    "signs-post",
    MOCK_GROUP_ZION_ID,
    5 * DAY_MS,
  ],
  [
    "mock-zion-2",
    "The Narrows Entrance",
    37.2853,
    -112.9479,
    "binoculars",
    MOCK_GROUP_ZION_ID,
    9 * DAY_MS,
  ],
  [
    "mock-zion-3",
    "Emerald Pools",
    37.2519,
    -112.958,
    "umbrella-beach",
    MOCK_GROUP_ZION_ID,
    12 * DAY_MS,
  ],
];

export const MOCK_PINS: readonly Pin[] = ROWS.map(
  ([id, name, latitude, longitude, category, groupId, ageMs]) => ({
    id,
    name,
    latitude,
    longitude,
    category,
    groupId,
    photoUri: null,
    createdAt: LOADED_AT - ageMs,
    unseen: false,
  }),
);

export const MOCK_GROUPS: readonly PinGroup[] = [
  {
    id: MOCK_GROUP_YOSEMITE_ID,
    name: "Yosemite",
    color: "green",
    createdAt: LOADED_AT - 60 * DAY_MS,
    collapsed: false,
  },
  {
    id: MOCK_GROUP_ZION_ID,
    name: "Zion",
    color: "orange",
    createdAt: LOADED_AT - 30 * DAY_MS,
    collapsed: true,
  },
];

/** A trail of 85 s with air pressure. */
function shortTrail(pin: Pin): Trail {
  const startedAt = LOADED_AT;
  // Point 0 lies exactly on the pin. Up to point 9 the path goes north, after that `north` stays
  // at 9 and the rest of `i` goes west, in steps of about 10 m at Yosemite's latitude.
  const plain = Array.from({ length: 18 }, (_, i): TrailPoint => {
    const north = Math.min(i, 9);
    return {
      latitude: pin.latitude + north * 0.00009,
      longitude: pin.longitude - (i - north) * 0.000115,
      t: startedAt + i * 5000,
      accuracy: 4,
    };
  });
  const endedAt = plain.at(-1)!.t!;
  const samples = [];
  // `k` numbers the samples and drives a ripple of at most 0.03 hPa, so the readings vary a little
  // but are the same for every trail.
  for (let t = startedAt, k = 0; t <= endedAt; t += PRESSURE_SAMPLE_INTERVAL_MS, k++) {
    // A ramp from 0 to 1 between 20% and 80% of the time, clamped outside it: 17 s gives 0, 42.5 s
    // gives 0.5 and 68 s gives 1.
    const climbed = Math.min(Math.max(((t - startedAt) / (endedAt - startedAt) - 0.2) / 0.6, 0), 1);
    samples.push({ t, hPa: roundHpa(1010 + (climbed * 12) / 8.33 + 0.03 * Math.sin(1.7 * k)) });
  }
  // The fallback keeps the points as they are and adds no pressure fields.
  const { points, ...pressure } = attachTrailPressure(plain, samples) ?? { points: plain };
  return {
    pinId: pin.id,
    points,
    ...pressure,
    startedAt,
    endedAt,
    intervalM: POINT_SPACING_M,
    elevation: mockElevation(points, (distanceM) => 212 + 0.6 * Math.sin(distanceM / 40)),
  };
}

const HERO_PIN = MOCK_PINS[0]!;
/**
 * The pin serves as the origin, since it carries a latitude and a longitude. Its row has the same
 * age of three hours, so pin and trail start together. `MOCK_TRAILS` finds this pin by object
 * identity, so it has to be the very object from `MOCK_PINS`.
 */
const MOCK_HERO_TRAIL = buildHeroTrail(HERO_PIN.id, HERO_PIN, LOADED_AT - 3 * HOUR_MS);
/** Every pin has a trail that begins there. */
export const MOCK_TRAILS: Readonly<Record<string, Trail>> = Object.fromEntries(
  MOCK_PINS.map((pin) => [pin.id, pin === HERO_PIN ? MOCK_HERO_TRAIL : shortTrail(pin)]),
);

/** Position on the navigate screen, two thirds along the hero trail. */
export const MOCK_TRAIL_USER_LOCATION: LatLng = besidePoint(
  MOCK_HERO_TRAIL.points[Math.round(MOCK_HERO_TRAIL.points.length * 0.66)]!,
);
/**
 * In metres, like the accuracies of the trail points.
 */
export const MOCK_TRAIL_USER_ACCURACY_M = 4;
