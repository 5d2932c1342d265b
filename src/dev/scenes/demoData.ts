/*
 * Builds a complete staged scene of pins, groups, trails and two position fixes, without touching
 * the store. Fixed rows supply the pins, and the first two also get a trail, stored under the
 * pin's id. All times are counted back from one clock reading per call, so ages look the same
 * whenever the scene is built.
 */
import { attachTrailPressure, PRESSURE_SAMPLE_INTERVAL_MS, roundHpa } from "@/geo/pressureTimeline";
import type { LatLng, TrailPoint } from "@/geo/types";
import type { StateFields } from "@/store/fields";
import type { StagedScene } from "@/store/staged";
import type { Pin, PinGroup, Trail } from "@/store/types";
import { besideTrail, buildHeroTrail, POINT_SPACING_M, stagedElevation } from "./heroTrail";

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const YOSEMITE = "mock-group-yosemite";
const ZION = "mock-group-zion";
const HERO_PIN = "mock-trail-yosemite-falls";
const SHORT_TRAIL_PIN = "mock-1";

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
 * The order of the first two rows matters: `demoData` takes them by index as the origins of the
 * hero trail and the short trail, while the trail keys come from the id constants.
 */
const PINS: readonly Row[] = [
  [HERO_PIN, "Yosemite Falls Trail", 37.7418, -119.6027, "route", YOSEMITE, 3 * HOUR_MS],
  [
    SHORT_TRAIL_PIN,
    "Campsite at Upper Pines",
    37.7387,
    -119.5654,
    "campground",
    YOSEMITE,
    4 * DAY_MS,
  ],
  ["mock-3", "Vernal Fall Viewpoint", 37.7265, -119.5425, "binoculars", YOSEMITE, 8 * DAY_MS],
  [
    "mock-4",
    "Fishing Spot on Merced River",
    37.7435,
    -119.5889,
    "fish-fins",
    YOSEMITE,
    15 * DAY_MS,
  ],
  ["mock-5", "Coffee Shop in Curry Village", 37.7369, -119.5594, "mug-hot", YOSEMITE, 16 * DAY_MS],
  ["mock-6", "Half Dome Trail Marker", 37.7459, -119.5332, "signs-post", YOSEMITE, 23 * DAY_MS],
  ["mock-7", "Beach at Mirror Lake", 37.7485, -119.5555, "umbrella-beach", YOSEMITE, 42 * DAY_MS],
  ["mock-zion-1", "Angels Landing Trailhead", 37.269, -112.9518, "signs-post", ZION, 5 * DAY_MS],
  ["mock-zion-2", "The Narrows Entrance", 37.2853, -112.9479, "binoculars", ZION, 9 * DAY_MS],
  ["mock-zion-3", "Emerald Pools", 37.2519, -112.958, "umbrella-beach", ZION, 12 * DAY_MS],
];

/** Up some stairs and along a wall: a minute and a half, with a barometer. */
function shortTrail(pin: Pin, startedAt: number): Trail {
  // Nine steps north, then eight west, each about 10 m at this latitude. Points are 5 s apart, so
  // the 18 of them span 17 × 5 = 85 s.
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
  for (let t = startedAt, k = 0; t <= endedAt; t += PRESSURE_SAMPLE_INTERVAL_MS, k++) {
    // Stays 0 for the first fifth of the time, grows evenly to 1 at four fifths, then holds. Over
    // 85 s that is from 17 s to 68 s; halfway, at 42.5 s, it is (0.5 − 0.2) / 0.6 = 0.5.
    const climbed = Math.min(Math.max(((t - startedAt) / (endedAt - startedAt) - 0.2) / 0.6, 0), 1);
    samples.push({ t, hPa: roundHpa(1010 + (climbed * 12) / 8.33 + 0.03 * Math.sin(1.7 * k)) });
  }
  // If no pressure can be attached, the plain points are used and the trail simply has no pressure
  // fields.
  const { points, ...pressure } = attachTrailPressure(plain, samples) ?? { points: plain };
  return {
    pinId: pin.id,
    points,
    ...pressure,
    startedAt,
    endedAt,
    intervalM: POINT_SPACING_M,
    elevation: stagedElevation(points, (distanceM) => 212 + 0.6 * Math.sin(distanceM / 40)),
  };
}

/** Pins, groups and trails of somebody who travels, in two national parks. */
export function demoData(): StagedScene {
  // Read once, so that pins, groups and trails agree with each other.
  const now = Date.now();
  const pins = PINS.map(([id, name, latitude, longitude, category, groupId, ageMs]): Pin => ({
    id,
    name,
    latitude,
    longitude,
    category,
    groupId,
    photoUri: null,
    createdAt: now - ageMs,
    unseen: false,
  }));
  const groups: PinGroup[] = [
    {
      id: YOSEMITE,
      name: "Yosemite",
      color: "green",
      createdAt: now - 60 * DAY_MS,
      collapsed: false,
    },
    { id: ZION, name: "Zion", color: "orange", createdAt: now - 30 * DAY_MS, collapsed: true },
  ];
  // The same three hours as the age in the pin's row, so the pin was created at the moment its
  // trail starts.
  const heroTrail = buildHeroTrail(HERO_PIN, pins[0]!, now - 3 * HOUR_MS);
  const trails = { [HERO_PIN]: heroTrail, [SHORT_TRAIL_PIN]: shortTrail(pins[1]!, now) };
  return {
    fields: { pins, groups, trails } satisfies Partial<StateFields>,
    fix: { ...MOCK_USER_LOCATION, accuracyM: 4, speedMps: 0 },
    fixOnTheWay: { ...besideTrail(heroTrail, 166 / 250), accuracyM: 4, speedMps: 0 },
  };
}
