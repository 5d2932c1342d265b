/*
 * Defines seven staged pictures of the app and builds the one asked for. Each fixture pairs a
 * route with a build function that makes the store fields, position and heading from scratch, so
 * times and translated names belong to the moment of the call. buildScene finds a fixture by id,
 * runs its build, lays the scene's fields over common settings and adds a fixed clock. Shared id
 * constants tie routes, pins, groups and trails together, so they must change as one.
 */
import type { Href } from "expo-router";
import type { LatLng } from "@/geo/types";
import { i18n, type TextKey } from "@/i18n";
import type { StateFields } from "@/store/fields";
import type { StagedScene } from "@/store/staged";
import type { Pin, PinGroup } from "@/store/types";
import { MOCK_USER_LOCATION } from "./demoData";
import { besideTrail, buildHeroTrail } from "./heroTrail";
import { STAGED_MEMBER, STAGED_RALLY, stagedMember } from "./stagedMember";
import { stagedWeather } from "./stagedWeather";

/**
 * Also handed to stagedWeather, so that the weather and the scene's clock are made from the same
 * time.
 */
const CLOCK = "12:48";
const CAMP_PIN = "screenshot-pin-camp";
const TRAIL_PIN = "screenshot-pin-forest-trail";
const CAMPING_TRIP = "screenshot-group-camping-trip";
const ROAD_TRIP = "screenshot-group-road-trip";
const TRAIL_ORIGIN: LatLng = { latitude: 37.7418, longitude: -119.6027 };
const THREE_HOURS_MS = 10_800_000;

/** One picture of the app: a screen, and all that it shows. */
export interface ScreenshotFixture {
  /**
   * What buildScene searches by; with two alike, the first in the list would win.
   */
  id: string;
  label: string;
  opens: Href;
  /** Made anew each time: names are in the app's language. */
  build: () => { fields: Partial<StateFields> } & Omit<StagedScene, "clock">;
}

/**
 * Read by position, so a pin in a group but without a name of its own needs undefined in the
 * name's place.
 */
type PinRow = readonly [
  id: string,
  icon: string,
  latitude: number,
  longitude: number,
  name?: TextKey,
  groupId?: string,
];

/** A minute apart; one without a name of its own is called by its icon. */
function pinsOf(rows: readonly PinRow[]): Pin[] {
  // Read once, so that the gaps between pins are exact: the first row is the newest, and the
  // tenth, with index 9, is 9 × 60,000 ms = 9 minutes older.
  const now = Date.now();
  // The icon is both the category and the key of the fallback name: "tent" without a name is
  // looked up as icons.labels.tent. Because of the cast, the compiler does not check that such a
  // text exists. A pin without a group gets no groupId key at all.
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
  return { id, name: i18n.t(name), color, createdAt: Date.now(), collapsed };
}

/**
 * The user stands still unless a speed is given.
 */
const standing = (at: LatLng, speedMps = 0) => ({ ...at, accuracyM: 4, speedMps });
/** Whatever the user has hidden is there for the picture. */
const PLAIN_DIAL: Partial<StateFields> = {
  hiddenCompassGroupIds: [],
  compassPinRangeM: null,
  showCompassPins: true,
  highDetailDial: true,
  showSunMoon: false,
  showWeather: false,
};
/** Settings with which the texts of a picture come out as they are meant. */
const AS_COMPOSED: Partial<StateFields> = { preciseDistance: false, devForceEtaArr: false };

/** In the order of a store's page. */
export const SCREENSHOT_FIXTURES: readonly ScreenshotFixture[] = [
  {
    id: "shot-01-big-arrow",
    label: "01 · Big arrow",
    opens: `/navigate?pinId=${CAMP_PIN}`,
    build: () => ({
      fields: {
        pins: pinsOf([[CAMP_PIN, "tent", 37.770916, -119.549064, "screenshots.pinName.camp"]]),
        trails: {},
        showEta: true,
        defaultNavView: "arrow",
      },
      fix: standing(MOCK_USER_LOCATION, 1.251712),
      headingDeg: 3,
    }),
  },
  {
    id: "shot-02-compass-dial",
    label: "02 · Compass dial",
    opens: "/(tabs)/compass",
    // PLAIN_DIAL is spread first, so that a scene can override single settings by naming them
    // after it.
    build: () => ({
      fields: {
        ...PLAIN_DIAL,
        pins: pinsOf([
          [
            "screenshot-pin-trail-marker",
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
      },
      fix: standing(MOCK_USER_LOCATION),
      headingDeg: 316,
    }),
  },
  {
    id: "shot-03-pin-list",
    label: "03 · Pin list (groups)",
    opens: "/(tabs)/home",
    // Six pins belong to the open camping trip and four to the collapsed road trip. They are
    // linked only by the group ids in their rows.
    build: () => ({
      fields: {
        groups: [
          groupOf(CAMPING_TRIP, "screenshots.groupName.campingTrip", "green", false),
          groupOf(ROAD_TRIP, "screenshots.groupName.roadTrip", "orange", true),
        ],
        pins: pinsOf([
          ["screenshot-pin-car", "car", 37.74708, -119.570122, undefined, CAMPING_TRIP],
          [CAMP_PIN, "tent", 37.744873, -119.56316, "screenshots.pinName.camp", CAMPING_TRIP],
          [
            "screenshot-pin-trail-marker",
            "signs-post",
            37.733021,
            -119.561413,
            "screenshots.pinName.trailMarker",
            CAMPING_TRIP,
          ],
          ["screenshot-pin-fishing", "fish-fins", 37.725947, -119.582053, undefined, CAMPING_TRIP],
          [
            "screenshot-pin-viewpoint",
            "binoculars",
            37.740725,
            -119.604819,
            undefined,
            CAMPING_TRIP,
          ],
          [
            "screenshot-pin-beach",
            "umbrella-beach",
            37.769606,
            -119.600246,
            undefined,
            CAMPING_TRIP,
          ],
          [
            "screenshot-pin-parking",
            "square-parking",
            37.794153,
            -119.507245,
            undefined,
            ROAD_TRIP,
          ],
          ["screenshot-pin-food", "utensils", 37.710771, -119.460255, undefined, ROAD_TRIP],
          ["screenshot-pin-hotel", "hotel", 37.668522, -119.684053, undefined, ROAD_TRIP],
          ["screenshot-pin-fuel", "gas-pump", 37.822474, -119.746545, undefined, ROAD_TRIP],
        ]),
        trails: {},
        pinSortMode: "nearby",
      },
      fix: standing(MOCK_USER_LOCATION),
      headingDeg: 0,
    }),
  },
  {
    id: "shot-04-bearing-lock",
    label: "04 · Bearing lock (off course)",
    opens: "/(tabs)/compass",
    // The heading of 65° lies 23° clockwise of the locked bearing of 42°; that gap is what puts
    // the picture off course.
    build: () => ({
      fields: {
        ...PLAIN_DIAL,
        pins: pinsOf([
          ["screenshot-pin-lock-car", "car", 37.769885, -119.541372],
          ["screenshot-pin-lock-tent", "tent", 37.739308, -119.559176],
          ["screenshot-pin-lock-fishing", "fish-fins", 37.720414, -119.564349],
          ["screenshot-pin-lock-viewpoint", "binoculars", 37.737277, -119.579237],
          ["screenshot-pin-lock-tree", "tree", 37.747188, -119.591775],
          ["screenshot-pin-lock-signpost", "signs-post", 37.772535, -119.582012],
        ]),
        lockedBearing: 42,
      },
      fix: standing(MOCK_USER_LOCATION),
      headingDeg: 65,
    }),
  },
  {
    id: "shot-05-weather-sheet",
    label: "05 · Weather sheet",
    opens: "/(tabs)/compass",
    // showCompassPins and showWeather must stand after PLAIN_DIAL, which sets both the other way
    // round. The weather is stored for the same coordinates as the fix.
    build: () => ({
      fields: {
        ...PLAIN_DIAL,
        pins: [],
        showCompassPins: false,
        showWeather: true,
        weatherSlot2: "uv",
        weatherSlot3: "humidity",
        lastWeather: {
          result: stagedWeather(CLOCK),
          lat: MOCK_USER_LOCATION.latitude,
          lng: MOCK_USER_LOCATION.longitude,
        },
      },
      fix: standing(MOCK_USER_LOCATION),
      headingDeg: 280,
      opensWeather: true,
      placeName: "Yosemite Valley, California",
    }),
  },
  {
    id: "shot-06-rally-person",
    label: "06 · Navigate to a person",
    opens: `/navigate?rallyId=${STAGED_RALLY}&memberUid=${STAGED_MEMBER}`,
    // No pins are needed: the route names the rally and the member by the same constants that
    // stagedMember puts into its result.
    build: () => ({
      fields: { pins: [], defaultNavView: "arrow", showEta: false },
      fix: standing(MOCK_USER_LOCATION),
      headingDeg: 0,
      member: stagedMember(),
    }),
  },
  {
    id: "shot-07-trail-map",
    label: "07 · Trail map",
    opens: `/navigate?pinId=${TRAIL_PIN}`,
    // The trail is built once and used twice, for the fields and for the user's position, so that
    // the position is worked out from the very trail that is shown.
    build() {
      // TRAIL_PIN is the id in the route, the id of the pin and the key in both trails and
      // trailNav; all four must agree.
      const trail = buildHeroTrail(TRAIL_PIN, TRAIL_ORIGIN, Date.now() - THREE_HOURS_MS);
      return {
        fields: {
          pins: pinsOf([
            [
              TRAIL_PIN,
              "route",
              TRAIL_ORIGIN.latitude,
              TRAIL_ORIGIN.longitude,
              "screenshots.pinName.forestTrail",
            ],
          ]),
          trails: { [TRAIL_PIN]: trail },
          trailNav: { [TRAIL_PIN]: { lastIndex: 0, destination: "end" } },
          defaultNavView: "map",
        },
        fix: standing(besideTrail(trail, 0.68), 1.05),
        headingDeg: 313,
      };
    },
  },
];

/** The scene of this id, as it is now; null when there is none. */
export function buildScene(id: string | null): StagedScene | null {
  const fixture = SCREENSHOT_FIXTURES.find((each) => each.id === id);
  // A null id matches no fixture, so it leaves here just like an unknown one.
  if (!fixture) return null;
  const scene = fixture.build();
  // Later spreads win, so a scene may still set preciseDistance or devForceEtaArr itself. The
  // fields are merged by hand because spreading the scene alone would drop the common settings.
  return { ...scene, fields: { ...AS_COMPOSED, ...scene.fields }, clock: CLOCK };
}
