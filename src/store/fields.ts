import * as v from "valibot";
import { PELLMORA_RED } from "@/geo/brandColors";
import {
  FOLLOW_PITCH_DEFAULT_DEG,
  FOLLOW_ZOOM_FULL_MPH_DEFAULT,
  FOLLOW_ZOOM_MAX_DEFAULT,
  FOLLOW_ZOOM_MIN_DEFAULT,
  FOLLOW_ZOOM_START_MPH_DEFAULT,
} from "@/geo/followZoom";
import type { LatLng } from "@/geo/types";
import { RALLY_UPDATE_PROFILES } from "@/rules/rally";
import {
  DEFAULT_WEATHER_SLOT_2,
  DEFAULT_WEATHER_SLOT_3,
  WEATHER_MODULE_IDS,
} from "@/rules/weatherSlots";
import {
  choice,
  type Field,
  flag,
  list,
  live,
  map,
  number,
  numberOrNull,
  points,
  saved,
  textOrNull,
} from "./fieldKinds";
import {
  activeCountryRoundSchema,
  activeRallyInfoSchema,
  drawnTrailSchema,
  elevationAnchorSchema,
  geocacheSearchPrefsSchema,
  guessSchema,
  lastWeatherSchema,
  pinGroupSchema,
  pinSchema,
  queuedRecordSchema,
  rallySharingOutageSchema,
  timeOrNullSchema,
  trailNavEntrySchema,
  trailSchema,
  trashedPinSchema,
  trophyUnlockSchema,
  unsavedPinSchema,
} from "./schemas";
import type { ScreenshotFixture } from "./staged";
import type {
  GeocacheSearchPrefs,
  LocationPermissionStatus,
  LocationProbeDiag,
  LocationUnavailableReason,
  PendingPinSeed,
  SharedUserLocation,
  TrophyToastEntry,
} from "./types";

export const DEV_ARRIVAL_FLOOR_DEFAULT_M = 4;
export const DEV_ARROW_HANDOFF_DEFAULT_DEG = 45;
export const TRAIL_INTERVAL_DEFAULT_M = 3;
export const TRAIL_START_THRESHOLD_DEFAULT_M = 50;

export function defaultGeocacheSearchPrefs(): GeocacheSearchPrefs {
  return v.parse(geocacheSearchPrefsSchema, {});
}

const weatherModule = v.picklist(WEATHER_MODULE_IDS);

/**
 * All fields of the state, with their default, schema, whether they are saved and how changes of two
 * windows are merged. Saved fields are stored in this order: add new ones at the end.
 */
export const FIELDS = {
  hasCompletedOnboarding: flag(),
  hasSeenWhatsNew120: flag(),
  hasSeenWhatsNew13: flag(),
  hasSeenWhatsNew14: flag(),
  hasSeenWhatsNew15: flag(),
  hasSeenWhatsNew16: flag(),
  hasSeenWhatsNew17: flag(),
  hasSeenWhatsNew18: flag(),
  hasSeenWhatsNew19: flag(),
  hasSeenWhatsNew110: flag(),
  hasSeenGameMode: flag(),
  lastTab: choice("home", "map", "compass", "guess", "settings"),
  hasRequestedReview: flag(),
  unitSystem: choice("auto", "metric", "imperial", "nautical"),
  // "nautical" is no longer offered, but can be stored.
  elevationUnitSystem: choice("auto", "metric", "imperial", "nautical"),
  temperatureUnit: choice("auto", "celsius", "fahrenheit"),
  preciseDistance: flag(),
  speedFormat: choice("perHour", "perSecond"),
  fabSide: choice("right", "left"),
  mapStylePreference: choice("auto", "dark", "light"),
  mapBasemap: choice("standard", "terrain"),
  defaultNavView: choice("arrow", "map"),
  languageOverride: textOrNull(),
  showGpsQuality: flag(),
  showCompass: flag(true),
  showHeadingStripPin: flag(),
  showHeadingSunMoon: flag(),
  showHeadingDetails: flag(),
  showSunMoon: flag(),
  showWeather: flag(),
  lastWeather: saved(v.nullable(lastWeatherSchema), null),
  weatherSlot2: saved(weatherModule, DEFAULT_WEATHER_SLOT_2),
  weatherSlot3: saved(weatherModule, DEFAULT_WEATHER_SLOT_3),
  highDetailDial: flag(),
  showCompassPins: flag(true),
  compassPinRangeM: numberOrNull(),
  hiddenCompassGroupIds: list(v.string()),
  showEta: flag(),
  showNavDirections: flag(),
  showCoordinates: flag(true),
  nightMode: flag(),
  amoledMode: flag(),
  coordFormat: choice("DD", "DMS", "PLUS", "OSGB"),
  northMode: choice("true", "magnetic"),
  cachedDeclination: number(0),
  headingTrim: number(0),
  hapticProfile: choice("standard", "off", "textured"),
  powerMode: choice("normal", "saver"),
  pins: list(pinSchema, { newestFirst: true }),
  trashedPins: list(trashedPinSchema, { newestFirst: true }),
  groups: list(pinGroupSchema),
  pinSortMode: choice("recent", "name", "nearby"),
  searchSortMode: choice("relevance", "distance"),
  guessSection: choice("mine", "famous", "countries", "leaderboard"),
  activeRound: saved(v.nullable(activeCountryRoundSchema), null),
  lifetimeCountryRounds: number(0),
  redrawsDay: textOrNull(),
  redrawsUsed: number(0),
  trophies: map(trophyUnlockSchema),
  favoritesCollapsed: flag(),
  elevationAnchor: saved(v.nullable(elevationAnchorSchema), null),
  pendingAltitudePinIds: list(v.string()),
  geocacheSearch: saved(geocacheSearchPrefsSchema, defaultGeocacheSearchPrefs()),
  devThemeSeed: saved(v.string(), PELLMORA_RED),
  devThemeOverrideEnabled: flag(true),
  activeRally: saved(v.nullable(activeRallyInfoSchema), null),
  rallyUpdateMode: choice("normal", "boost"),
  devGeocaching: flag(),
  devGuess2Full: flag(),
  devWeatherPreview: flag(),
  devMockWeatherAlert: flag(),
  devBarometerChart: flag(),
  devRerouteButton: flag(),
  devSearchFavorites: flag(),
  devSearchPins: flag(),
  devShowGpsDebug: flag(),
  devShowTrailPointRings: flag(),
  devShowVerticalDelta: flag(),
  devMapFullHud: flag(),
  devRallyStationaryBackoff: flag(),
  devRallyNormalIntervalMs: number(RALLY_UPDATE_PROFILES.normal.intervalMs),
  devRallyPauseWhenStill: flag(),
  devRallyMemberDebug: flag(),
  rallySharingOutage: saved(v.nullable(rallySharingOutageSchema), null),
  devForcePoorGps: flag(),
  devSimulateBudgetDevice: flag(),
  courseUpHeading: flag(true),
  devForceArrival: flag(),
  devForceGpsAcquiring: flag(),
  devForceEtaArr: flag(),
  trailsTab: flag(),
  mapPreview: flag(),
  pinWeather: flag(true),
  devForceFrameLoop: flag(),
  devVerboseLogging: flag(),
  devShowMockData: flag(),
  devStoreScreenshots: flag(),
  activeScreenshotFixtureId: textOrNull(),
  devForceLocationDenied: flag(),
  devForceLocationLockFailed: flag(),
  devForceCompassInterference: flag(),
  devForceCompassUnavailable: flag(),
  devForcePinMarkersCoach: flag(),
  devForceArcCoach: flag(),
  devForceBatteryPackCoach: flag(),
  devForceMagnetNotice: flag(),
  devShowMagneticStrength: flag(),
  devVisualizeApproach: flag(),
  devApproachSim: flag(),
  devShowGpsPulse: flag(),
  devShowRallyBoost: flag(),
  hasSeenPinMarkersCoach: flag(),
  hasSeenArcCoach: flag(),
  hasSeenBatteryPackCoach: flag(),
  hasSeenMagnetNotice: flag(),
  cloudBackupEnabled: flag(),
  backupDeviceId: textOrNull(),
  backupLastSyncedAt: saved(timeOrNullSchema, null),
  backupProfileName: textOrNull(),
  backupProfilePhoto: textOrNull(),
  hasSeenRally: flag(),
  hasDismissedRallyIntro: flag(),
  hasSeenRallyBatteryPrompt: flag(),
  appIcon: choice("default", "dark", "carbon"),
  gameModeEnabled: flag(),
  guessBearingModel: choice("globe", "flat"),
  hasChosenBearingModel: flag(),
  hasSeenScoringHelp: flag(),
  guesses: list(guessSchema),
  trails: map(trailSchema),
  trailNav: map(trailNavEntrySchema),
  trailIntervalM: number(TRAIL_INTERVAL_DEFAULT_M),
  trailStartThresholdM: number(TRAIL_START_THRESHOLD_DEFAULT_M),
  stepRecordingSince: saved(timeOrNullSchema, null),
  stepsPromptCollapsed: flag(),
  notificationPermissionAsked: flag(),
  /** `AWAITED_PIN_ID` until a recording has its first position: its pin is created there. */
  recordingTrailPinId: textOrNull(),
  recordingPoints: points(),
  recordingAutoCreatedPin: flag(),
  recordingOriginProvisional: flag(),
  recordingStartedAt: saved(timeOrNullSchema, null),
  recordingWeakSignalAck: flag(),
  recordingSteps: number(0),
  /** The app was closed or suspended, and no point without a gap before it has been recorded since. */
  recordingInterrupted: flag(),
  hasSeenPageRecordingNote: flag(),
  /** The account whose backup has all records except those in the queue; null before the first write. */
  backupAccount: textOrNull(),
  backupQueue: map(queuedRecordSchema),
  unsavedPin: saved(v.nullable(unsavedPinSchema), null),
  /** Saved copy of `activeNavigationPinId`, which also stays when the app is closed on the way. */
  navigatedPinId: textOrNull(),
  /** A rally has expired and the user hasn't seen the notice yet. */
  hasRallyEnded: flag(),
  /** The trail that is being drawn on the map tab. */
  drawnTrail: saved(v.nullable(drawnTrailSchema), null),
  /** A recording may have missed positions, and the user hasn't been asked about battery settings since. */
  hasLostRecording: flag(),

  lockedBearing: live<number | null>(null),
  sharedUserLocation: live<SharedUserLocation | null>(null),
  /** The last known position once it is too old for `sharedUserLocation`. Only for the order of lists. */
  oldUserLocation: live<SharedUserLocation | null>(null),
  locationPermissionStatus: live<LocationPermissionStatus>("unknown"),
  locationUnavailableReason: live<LocationUnavailableReason | null>(null),
  locationProbeDiag: live<LocationProbeDiag | null>(null),
  locationLockFailed: live(false),
  activeNavigationPinId: live<string | null>(null),
  activeNavigationTarget: live<LatLng | null>(null),
  /** The pin whose editor is open. */
  editedPinId: live<string | null>(null),
  speedReadoutActive: live(false),
  mapViewActive: live(false),
  liveTrailActive: live(false),
  mapTabActive: live(false),
  gpsActivityTick: live<number>(0),
  pendingPinSeed: live<PendingPinSeed | null>(null),
  rallyBoostUntil: live<number>(0),
  rallyBoostRequesters: live<string[]>([]),
  rallyStationary: live(false),
  trophyToasts: live<TrophyToastEntry[]>([]),
  /** Nobody is signed in: no backup is made, even if it is switched on. */
  backupSignedOut: live(false),
  devGpsRecording: live(false),
  devGpsReplayFile: live<string | null>(null),
  devArrivalFloorM: live<number>(DEV_ARRIVAL_FLOOR_DEFAULT_M),
  devArrowHandoffDeg: live<number>(DEV_ARROW_HANDOFF_DEFAULT_DEG),
  devFollowZoomStartMph: live<number>(FOLLOW_ZOOM_START_MPH_DEFAULT),
  devFollowZoomFullMph: live<number>(FOLLOW_ZOOM_FULL_MPH_DEFAULT),
  devFollowZoomMin: live<number>(FOLLOW_ZOOM_MIN_DEFAULT),
  devFollowZoomMax: live<number>(FOLLOW_ZOOM_MAX_DEFAULT),
  devFollowPitchDeg: live<number>(FOLLOW_PITCH_DEFAULT_DEG),
  devApproachSimDistM: live<number>(26),
  devApproachSimAccFt: live<number>(10),
  devRadarStartRatePct: live<number>(0),
  devGpsKillSwitch: live(false),
  activeFixture: live<ScreenshotFixture | null>(null),
  /** Fields of the active fixture or mock data, which replace the real ones on screens. */
  stagedFields: live<object | null>(null),
  /** Storing fails: changes may be lost after a restart. */
  storageFails: live(false),
  /** Storing fails and the stored state is gone: a restart would lose everything. */
  storageLost: live(false),
} satisfies Record<string, Field>;

type Fields = typeof FIELDS;
export type FieldName = keyof Fields;
export type StateFields = { [K in FieldName]: Fields[K]["initial"] };

export const FIELD_NAMES = Object.keys(FIELDS) as FieldName[];
export const SAVED_FIELDS = FIELD_NAMES.filter((name) => FIELDS[name].kind !== "live");

export function defaultFields(): StateFields {
  return Object.fromEntries(
    FIELD_NAMES.map((name) => [name, FIELDS[name].initial]),
  ) as unknown as StateFields;
}
