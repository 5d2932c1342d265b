import * as v from "valibot";
import type { PressureSample, TrailPoint } from "@/geo/types";
import { isTime, usablePoints } from "./places";
import { generateId } from "./records";

/**
 * Schemas for data from the storage, another window, a backup or a service. Invalid optional members are
 * dropped or get their default; only an invalid required member rejects the record.
 */

const text = v.string();
const textOrNull = v.nullable(text);
const numberOrNull = v.nullable(v.number());
const flag = v.optional(v.boolean(), false);
const id = v.pipe(text, v.nonEmpty());

/** In ms since the epoch. */
const time = v.custom<number>(isTime);
export const timeOrNullSchema = v.nullable(time);

const place = {
  latitude: v.pipe(v.number(), v.minValue(-90), v.maxValue(90)),
  longitude: v.pipe(v.number(), v.minValue(-180), v.maxValue(180)),
};

/** Checked with a plain loop: a schema for each item of a long list would take seconds. */
function allNumbers(value: unknown): value is number[] {
  return Array.isArray(value) && value.every((member) => typeof member === "number");
}

const points = v.pipe(
  v.custom<TrailPoint[]>(Array.isArray),
  v.transform((list) => usablePoints(list)),
  v.minLength(2),
);

/** The geocache a pin was created from, with the data of its listing. */
export const pinGeocacheSchema = v.object({
  uid: text,
  code: text,
  source: text,
  type: text,
  /** 0 if the listing has none. */
  difficulty: v.number(),
  terrain: v.number(),
  size: text,
  url: v.optional(text),
  /** The posted coordinates are not those of the cache (mystery and multi caches). */
  postedCoordsOnly: v.boolean(),
});

export const pinSchema = v.object({
  id: v.optional(id, generateId),
  name: v.optional(text, ""),
  ...place,
  /** Icon id of the pin icon catalogue. */
  category: v.optional(text, "location-dot"),
  photoUri: v.optional(textOrNull, null),
  createdAt: v.optional(time, 0),
  /** True until the user opens the pin for the first time. */
  unseen: flag,
  groupId: v.optional(textOrNull),
  notes: v.optional(text),
  /** Metres; absent for pasted, picked or searched positions. */
  accuracy: v.optional(v.number()),
  pressureAtSave: v.optional(v.number()),
  /** A temporary pin is removed once this time is reached. */
  expiresAt: v.optional(time),
  altitudePending: v.optional(v.boolean()),
  altitudeMsl: v.optional(v.number()),
  altitudeAccuracy: v.optional(v.number()),
  altitudeSource: v.optional(v.picklist(["api", "barometer"])),
  favorite: v.optional(v.boolean()),
  /** The user changed the pin while the recording that created it was running. */
  edited: v.optional(v.literal(true)),
  geocache: v.optional(pinGeocacheSchema),
});

export const trashedPinSchema = v.object({
  ...pinSchema.entries,
  /** Missing for pins deleted by early versions: they stay in the trash until the user removes them. */
  deletedAt: v.optional(time),
});

export const drawnTrailSchema = v.pipe(v.array(v.object(place)), v.readonly());

/** The form for a new or a saved pin, as it was when the app left the screen. */
export const unsavedPinSchema = v.object({
  leftAt: time,
  /** Absent for a new pin. */
  pinId: v.optional(id),
  name: text,
  /** Only for a new pin; both are absent if its position has to be measured. */
  latitude: v.optional(place.latitude),
  longitude: v.optional(place.longitude),
  accuracy: v.optional(v.number()),
  pressureAtSave: v.optional(v.number()),
  trailPoints: v.optional(v.array(v.object(place))),
  photoUri: v.optional(textOrNull),
  form: v.object({
    category: textOrNull,
    groupId: textOrNull,
    newGroup: v.nullable(v.object({ name: text, color: text })),
    notes: text,
    temporary: v.boolean(),
    /** Only for a saved pin. */
    favorite: v.optional(v.boolean()),
  }),
});

export const pinGroupSchema = v.object({
  id,
  name: v.optional(text, ""),
  /** A group colour id, not a colour value. */
  color: v.optional(text, "red"),
  createdAt: v.optional(time, 0),
  collapsed: flag,
});

export const trailSchema = v.object({
  pinId: id,
  /** The same array while only the elevation or the steps change. */
  points,
  startedAt: time,
  endedAt: time,
  intervalM: v.optional(v.number(), 3),
  pressureTimeline: v.optional(v.custom<PressureSample[]>(Array.isArray)),
  drawn: v.optional(v.literal(true)),
  elevationPending: v.optional(v.literal(true)),
  stepsPending: v.optional(v.literal(true)),
  steps: v.optional(v.number()),
  elevation: v.optional(
    v.object({
      spacingM: v.number(),
      lengthM: v.number(),
      provider: text,
      fetchedAt: time,
      altitudesM: v.custom<number[]>(allNumbers),
      unavailable: v.optional(v.literal(true)),
    }),
  ),
});

/** State of the navigate screen for a pin with a trail. */
export const trailNavEntrySchema = v.object({
  lastIndex: v.optional(v.pipe(v.number(), v.integer(), v.minValue(0)), 0),
  destination: v.picklist(["end", "start"]),
});

const bearingModel = v.picklist(["globe", "flat"]);
const difficulty = v.picklist(["easy", "medium", "hard"]);

export const guessSchema = v.object({
  id: v.optional(id, generateId),
  /** A pin id, a landmark id ("lm-" and a slug) or a country id ("cc-" and its code). */
  pinId: text,
  timestamp: time,
  guessBearing: v.number(),
  actualBearing: v.number(),
  distanceMeters: v.number(),
  errorDegrees: v.number(),
  score: v.number(),
  confidence: v.optional(v.picklist(["high", "medium", "low"]), "high"),
  /** Records of early releases lack it and count as "globe". */
  bearingModel: v.optional(bearingModel),
  arcHalfWidthDeg: v.optional(v.number()),
  difficulty: v.optional(difficulty),
  effectiveErrorDegrees: v.optional(v.number()),
});

export const activeCountryRoundSchema = v.object({
  code: text,
  difficulty,
  /** Rounds of early releases lack it. */
  bearingModel: v.optional(bearingModel, "globe"),
  drawnAt: time,
  arcHalfWidthDeg: v.number(),
  arcCenterBearing: v.number(),
  distanceMeters: v.number(),
  /** Countries replaced by a redraw in this round, oldest first. */
  excludedCodes: v.optional(v.array(text), () => []),
});

export const trophyUnlockSchema = v.object({ unlockedAt: time });

export const activeRallyInfoSchema = v.object({
  id,
  role: v.picklist(["host", "member"]),
  name: v.optional(text, ""),
  expiresAt: time,
});

export const rallySharingOutageSchema = v.object({
  from: time,
  to: time,
  cause: v.picklist(["process-killed", "service-stopped", "writes-failing", "no-fixes"]),
});

/** A record that the cloud backup has to write or delete. */
export const queuedRecordSchema = v.object({
  path: text,
  isDeleted: v.boolean(),
});

/** The barometric altitude reference: sea-level pressure worked out from a looked-up altitude. */
export const elevationAnchorSchema = v.object({
  p0Hpa: v.number(),
  capturedAt: time,
  lat: v.number(),
  lng: v.number(),
  altitudeMsl: v.number(),
});

const DEFAULT_RADIUS_KM = 10;
/** Highest difficulty and terrain. */
const DEFAULT_DT_MAX = 3;

export const geocacheSearchPrefsSchema = v.object({
  radiusKm: v.optional(v.number(), DEFAULT_RADIUS_KM),
  /** Empty means every type. */
  types: v.optional(v.array(text), () => []),
  /** Empty means every size. */
  sizes: v.optional(v.array(text), () => []),
  difficultyMax: v.optional(v.number(), DEFAULT_DT_MAX),
  terrainMax: v.optional(v.number(), DEFAULT_DT_MAX),
  excludeFound: flag,
});

const weatherCondition = v.picklist([
  "clear",
  "partlyCloudy",
  "cloudy",
  "wind",
  "fog",
  "drizzle",
  "rain",
  "scatteredShowers",
  "hail",
  "snow",
  "storm",
  "hurricane",
  "tornado",
]);

const weatherHourSchema = v.object({
  startsAt: time,
  temperatureC: v.number(),
  condition: weatherCondition,
  precipChance: v.number(),
  isDaylight: v.boolean(),
  windSpeedKph: v.optional(v.number()),
  windFromDeg: v.optional(v.number()),
  uvIndex: v.optional(v.number()),
  humidity: v.optional(v.number()),
  pressureHpa: v.optional(v.number()),
});

const weatherAlertSchema = v.object({
  id: text,
  name: text,
  severity: v.picklist(["extreme", "severe", "moderate", "minor", "unknown"]),
  source: textOrNull,
  expiresAt: timeOrNullSchema,
  detailsURL: textOrNull,
});

export const weatherSnapshotSchema = v.object({
  temperatureC: v.number(),
  feelsLikeC: v.number(),
  windFromDeg: v.number(),
  windSpeedKph: v.number(),
  windGustKph: numberOrNull,
  condition: weatherCondition,
  isDaylight: v.boolean(),
  precipChance: v.number(),
  fetchedAt: time,
  observedAt: time,
  hourly: v.array(weatherHourSchema),
  attributionURL: textOrNull,
  pressureHpa: numberOrNull,
  pressureTrend: v.nullable(v.picklist(["rising", "falling", "steady"])),
  uvIndex: numberOrNull,
  humidity: numberOrNull,
  visibilityM: numberOrNull,
  dewPointC: numberOrNull,
  alerts: v.optional(v.array(weatherAlertSchema)),
});

export const lastWeatherSchema = v.object({
  result: weatherSnapshotSchema,
  lat: v.number(),
  lng: v.number(),
});
