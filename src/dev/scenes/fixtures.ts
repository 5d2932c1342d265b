/*
 * Defines the scenes for the store screenshots and turns a chosen one into store fields. Each
 * fixture combines a route, a position fix and display options with builder functions for its
 * pins, groups, trail, weather or live target. The builders stay functions because they read the
 * language and the fixture clock when called. So a fixture is made active first, and
 * `fixtureFields` then runs its builders and keeps just the fields that the fixture sets.
 */
import { Image } from "react-native";
import type { LatLng } from "@/geo/types";
import { i18n, type TextKey } from "@/i18n";
import { SCREENSHOT_MODE_ENABLED } from "@/platform/buildFlags";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { fixtureNowMs } from "@/store/screenshotMode";
import type { ScreenshotFixture } from "@/store/staged";
import type { Pin, PinGroup } from "@/store/types";
import avatar from "@assets/fixtures/member-avatar.png";
import { buildFixtureWeather } from "./fixtureWeather";
import { buildHeroTrail, trailPointAtFraction } from "./heroTrail";
import { MOCK_USER_LOCATION } from "./mockData";

export const SCREENSHOT_CAMP_PIN_ID = "screenshot-pin-camp";
export const SCREENSHOT_TRAIL_MARKER_PIN_ID = "screenshot-pin-trail-marker";
export const SCREENSHOT_RALLY_ID = "screenshot-rally";
export const SCREENSHOT_MEMBER_UID = "screenshot-member";
const FOREST_TRAIL_PIN_ID = "screenshot-pin-forest-trail";
const CAMPING_TRIP = "screenshot-group-camping-trip";
const ROAD_TRIP = "screenshot-group-road-trip";
/**
 * Shared by the trail and its pin, so that the path begins at the pin, give or take the trail's
 * jitter.
 */
const TRAIL_ORIGIN: LatLng = { latitude: 37.7418, longitude: -119.6027 };
const THREE_HOURS_MS = 10_800_000;

/**
 * `name` comes before `groupId`, so a grouped pin that takes its icon's name has to pass
 * `undefined` in between.
 */
type PinRow = readonly [
  id: string,
  icon: string,
  latitude: number,
  longitude: number,
  name?: TextKey,
  groupId?: string,
];

/** An image import is an object in a browser and a number on a phone. */
const { uri: avatarUri } = (
  typeof avatar === "number" ? Image.resolveAssetSource(avatar) : avatar
) as { uri: string };

/** Pins created a minute apart; those without a name are named after their icon. */
function pinsOf(rows: readonly PinRow[]): Pin[] {
  // One reading for all rows. The first row is the newest pin, and the third is two minutes older.
  const now = fixtureNowMs();
  return rows.map(([id, icon, latitude, longitude, name, groupId], index) => ({
    id,
    name: i18n.t(name ?? (`icons.labels.${icon}` as TextKey)),
    latitude,
    longitude,
    category: icon,
    photoUri: null,
    accuracy: 4,
    createdAt: now - index * 60_000,
    unseen: false,
    ...(groupId && { groupId }),
  }));
}

function groupOf(id: string, name: TextKey, color: string, collapsed: boolean): PinGroup {
  return { id, name: i18n.t(name), color, createdAt: fixtureNowMs(), collapsed };
}

/**
 * Builds a new trail on each call. The fixed seed gives the same positions every time; the
 * timestamps follow the fixture clock.
 */
const buildTrail = () =>
  buildHeroTrail(FOREST_TRAIL_PIN_ID, TRAIL_ORIGIN, fixtureNowMs() - THREE_HOURS_MS);

/**
 * A fix at the shared mock location. Fixtures vary the heading and, where needed, the speed.
 */
const standing = (headingDeg: number, speedMps = 0) => ({
  ...MOCK_USER_LOCATION,
  accuracyM: 4,
  speedMps,
  headingDeg,
});
/**
 * Spread first into every fixture, so a fixture can override either part. `requires` is what
 * `screenshotFixtureWarnings` compares with the user's setting.
 */
const COMMON = { frozenClock: "12:48", requires: { preciseDistances: false } };
const PLAIN_DIAL = { highDetailDial: true, showSunMoon: false };

/** In the order of the store listing. */
export const SCREENSHOT_FIXTURES: readonly ScreenshotFixture[] = [
  {
    ...COMMON,
    id: "shot-01-big-arrow",
    devLabel: "01 · Big arrow",
    route: "/navigate",
    params: { pinId: SCREENSHOT_CAMP_PIN_ID },
    // The id has to match `params.pinId` above. From the fix, this pin lies at a bearing of about
    // 33°, so with a heading of 3° it is about 30° to the right.
    buildPins: () =>
      pinsOf([
        [SCREENSHOT_CAMP_PIN_ID, "tent", 37.770916, -119.549064, "screenshots.pinName.camp"],
      ]),
    fix: standing(3, 1.251712),
    display: { showEta: true, viewMode: "arrow" },
  },
  {
    ...COMMON,
    id: "shot-02-compass-dial",
    devLabel: "02 · Compass dial",
    route: "/(tabs)/compass",
    // Pins without a text key are named after their icon in the current language.
    buildPins: () =>
      pinsOf([
        [
          SCREENSHOT_TRAIL_MARKER_PIN_ID,
          "signs-post",
          37.769024,
          -119.603797,
          "screenshots.pinName.trailMarker",
        ],
        ["screenshot-pin-tent", "tent", 37.753594, -119.569396],
        ["screenshot-pin-beach", "umbrella-beach", 37.73734, -119.600689],
        ["screenshot-pin-coffee", "mug-hot", 37.744266, -119.56189],
        ["screenshot-pin-fishing", "fish-fins", 37.733033, -119.555871],
        ["screenshot-pin-viewpoint", "binoculars", 37.70532, -119.56867],
      ]),
    fix: standing(316),
    display: { ...PLAIN_DIAL, showCompassPins: true, weatherChip: false },
  },
  {
    ...COMMON,
    id: "shot-03-pin-list",
    devLabel: "03 · Pin list (groups)",
    route: "/(tabs)/home",
    // The second group is collapsed. Its pins below are still built and belong to it by id.
    buildGroups: () => [
      groupOf(CAMPING_TRIP, "screenshots.groupName.campingTrip", "green", false),
      groupOf(ROAD_TRIP, "screenshots.groupName.roadTrip", "orange", true),
    ],
    buildPins: () =>
      pinsOf([
        ["screenshot-pin-car", "car", 37.74708, -119.570122, undefined, CAMPING_TRIP],
        [
          SCREENSHOT_CAMP_PIN_ID,
          "tent",
          37.744873,
          -119.56316,
          "screenshots.pinName.camp",
          CAMPING_TRIP,
        ],
        [
          SCREENSHOT_TRAIL_MARKER_PIN_ID,
          "signs-post",
          37.733021,
          -119.561413,
          "screenshots.pinName.trailMarker",
          CAMPING_TRIP,
        ],
        ["screenshot-pin-fishing", "fish-fins", 37.725947, -119.582053, undefined, CAMPING_TRIP],
        ["screenshot-pin-viewpoint", "binoculars", 37.740725, -119.604819, undefined, CAMPING_TRIP],
        ["screenshot-pin-beach", "umbrella-beach", 37.769606, -119.600246, undefined, CAMPING_TRIP],
        ["screenshot-pin-parking", "square-parking", 37.794153, -119.507245, undefined, ROAD_TRIP],
        ["screenshot-pin-food", "utensils", 37.710771, -119.460255, undefined, ROAD_TRIP],
        ["screenshot-pin-hotel", "hotel", 37.668522, -119.684053, undefined, ROAD_TRIP],
        ["screenshot-pin-fuel", "gas-pump", 37.822474, -119.746545, undefined, ROAD_TRIP],
      ]),
    fix: standing(0),
    display: { pinSortMode: "nearby" },
  },
  {
    ...COMMON,
    id: "shot-04-bearing-lock",
    devLabel: "04 · Bearing lock (off course)",
    route: "/(tabs)/compass",
    // The heading of 65° in the fix and the locked bearing of 42° are 23° apart, which makes this
    // the off-course case. Changing either one changes that angle.
    buildPins: () =>
      pinsOf([
        ["screenshot-pin-lock-car", "car", 37.769885, -119.541372],
        ["screenshot-pin-lock-tent", "tent", 37.739308, -119.559176],
        ["screenshot-pin-lock-fishing", "fish-fins", 37.720414, -119.564349],
        ["screenshot-pin-lock-viewpoint", "binoculars", 37.737277, -119.579237],
        ["screenshot-pin-lock-tree", "tree", 37.747188, -119.591775],
        ["screenshot-pin-lock-signpost", "signs-post", 37.772535, -119.582012],
      ]),
    fix: standing(65),
    display: { ...PLAIN_DIAL, showCompassPins: true, weatherChip: false, lockedBearingDeg: 42 },
  },
  {
    ...COMMON,
    id: "shot-05-weather-sheet",
    devLabel: "05 · Weather sheet",
    route: "/(tabs)/compass",
    // An empty list, not a missing one: `fixtureFields` keeps `[]`, so the user's own pins are
    // replaced by none.
    buildPins: () => [],
    buildWeather: buildFixtureWeather,
    fix: standing(280),
    display: {
      ...PLAIN_DIAL,
      showCompassPins: false,
      weatherChip: true,
      weatherSheet: true,
      weatherSlot2: "uv",
      weatherSlot3: "humidity",
      placeName: "Yosemite Valley, California",
    },
  },
  {
    ...COMMON,
    id: "shot-06-rally-person",
    devLabel: "06 · Navigate to a person",
    route: "/navigate",
    params: { rallyId: SCREENSHOT_RALLY_ID, memberUid: SCREENSHOT_MEMBER_UID },
    // The target here is a person, who is supplied by `buildLiveTarget` and isn't part of the
    // pins.
    buildPins: () => [],
    // The id equals `params.memberUid`. The person is about 91 m from the fix, at a bearing of
    // about 30°.
    buildLiveTarget: () => ({
      id: SCREENSHOT_MEMBER_UID,
      name: i18n.t("screenshots.pinName.memberName"),
      latitude: 37.743712,
      longitude: -119.57148,
      category: "person-hiking",
      photoUri: null,
      accuracy: 4,
      createdAt: fixtureNowMs(),
      unseen: false,
      avatarUri,
      avatarIcon: "user",
    }),
    fix: standing(0),
    display: { viewMode: "arrow", showEta: false, liveTargetAgeMs: 17_000 },
  },
  {
    ...COMMON,
    id: "shot-07-trail-map",
    devLabel: "07 · Trail map",
    route: "/navigate",
    params: { pinId: FOREST_TRAIL_PIN_ID },
    // The pin's id is also the trail's `pinId` and the route parameter; the three have to stay
    // equal. In the fix below, the trail position is spread last and so replaces the mock
    // location. It is computed once, when the module loads, before a fixture is active. That does
    // no harm, since the clock affects only the trail's times and not its positions.
    buildPins: () =>
      pinsOf([
        [
          FOREST_TRAIL_PIN_ID,
          "route",
          TRAIL_ORIGIN.latitude,
          TRAIL_ORIGIN.longitude,
          "screenshots.pinName.forestTrail",
        ],
      ]),
    buildTrail,
    fix: { ...standing(313, 1.05), ...trailPointAtFraction(buildTrail(), 0.68) },
    display: { viewMode: "trail", trailDestination: "end" },
  },
];

/**
 * Returns null for a null id and for an id that no fixture has, such as one stored before a
 * fixture was renamed.
 */
export function getFixture(id: string | null): ScreenshotFixture | null {
  // A stored id has no effect in a build without screenshot mode.
  if (!SCREENSHOT_MODE_ENABLED) return null;
  return SCREENSHOT_FIXTURES.find((fixture) => fixture.id === id) ?? null;
}

/** Call it before the fixture's build functions: they use `fixtureNowMs`. */
export function setActiveScreenshotFixture(id: string | null): void {
  // An unknown id reaches the store as null, which leaves no fixture active.
  useAppStore.getState().setActiveFixture(getFixture(id));
}

/** The store fields that a fixture replaces on screen. */
export function fixtureFields(fixture: ScreenshotFixture): Partial<StateFields> {
  const { display } = fixture;
  const weather = fixture.buildWeather?.();
  // Optional builders give `undefined` when absent, and the fields that depend on them turn out
  // undefined too.
  const trail = fixture.buildTrail?.();
  const { latitude: lat, longitude: lng } = fixture.fix;
  // Here `undefined` means that the fixture has no say in a field, while `null`, `false` and empty
  // values are real settings. `trails` is therefore `{}` without a trail, whereas `trailNav` is
  // left undefined. The weather is stored with the coordinates of the fix, and the view mode
  // "trail" becomes the nav view "map".
  const fields: Partial<StateFields> = {
    hiddenCompassGroupIds: [],
    compassPinRangeM: null,
    pins: fixture.buildPins(),
    groups: fixture.buildGroups?.(),
    trails: trail ? { [trail.pinId]: trail } : {},
    trailNav: trail && {
      [trail.pinId]: { lastIndex: 0, destination: display.trailDestination ?? "start" },
    },
    // Fetched now by the real clock, which decides whether weather is stale.
    lastWeather: weather && { result: { ...weather, fetchedAt: Date.now() }, lat, lng },
    defaultNavView: display.viewMode && (display.viewMode === "trail" ? "map" : "arrow"),
    showWeather: display.weatherChip,
    lockedBearing: display.lockedBearingDeg,
    showEta: display.showEta,
    showCompassPins: display.showCompassPins,
    highDetailDial: display.highDetailDial,
    showSunMoon: display.showSunMoon,
    weatherSlot2: display.weatherSlot2,
    weatherSlot3: display.weatherSlot3,
    pinSortMode: display.pinSortMode,
  };
  // Undefined entries have to go: spread over other fields, a key with an undefined value would
  // overwrite them. The test is for `undefined` alone, so `showEta: false` and `compassPinRangeM:
  // null` survive.
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));
}
