import { PELLMORA_RED } from "@/geo/brandColors";
import {
  FOLLOW_PITCH_DEFAULT_DEG,
  FOLLOW_ZOOM_FULL_MPH_DEFAULT,
  FOLLOW_ZOOM_MAX_DEFAULT,
  FOLLOW_ZOOM_MIN_DEFAULT,
  FOLLOW_ZOOM_START_MPH_DEFAULT,
} from "@/geo/followZoom";
import { RALLY_UPDATE_PROFILES } from "@/geo/rally";
import type {
  BearingModel,
  CoordFormat,
  LatLng,
  NorthMode,
  RallyUpdateMode,
  TrailPoint,
  UnitSystem,
  WeatherModuleId,
} from "@/geo/types";
import type {
  ActiveCountryRound,
  ActiveRallyInfo,
  AppIconId,
  ElevationAnchor,
  GeocacheSearchPrefs,
  Guess,
  HapticProfile,
  LastTab,
  LastWeather,
  LocationPermissionStatus,
  LocationProbeDiag,
  LocationUnavailableReason,
  PendingPinSeed,
  Pin,
  PinGroup,
  PinSortMode,
  RallySharingOutage,
  SharedUserLocation,
  Trail,
  TrailNavEntry,
  TrashedPin,
  TrophyToastEntry,
  TrophyUnlock,
} from "./types";

export const DEV_ARRIVAL_FLOOR_DEFAULT_M = 4;
export const DEV_ARROW_HANDOFF_DEFAULT_DEG = 45;
export const TRAIL_INTERVAL_DEFAULT_M = 3;
export const TRAIL_START_THRESHOLD_DEFAULT_M = 50;

export function defaultGeocacheSearchPrefs(): GeocacheSearchPrefs {
  return {
    radiusKm: 10,
    types: [],
    sizes: [],
    difficultyMax: 3,
    terrainMax: 3,
    excludeFound: false,
  };
}

interface Field<T> {
  initial: T;
  saved: boolean;
}

/** A field that comes back from the snapshot at every start. */
function saved<T>(initial: T): Field<T> {
  return { initial, saved: true };
}

/** A field that begins from its default in every process. */
function live<T>(initial: T): Field<T> {
  return { initial, saved: false };
}

/**
 * Every field of the state, with its default and whether it is saved.
 * The snapshot holds the saved ones in this order: add new ones at the end of theirs.
 */
export const FIELDS = {
  hasCompletedOnboarding: saved(false),
  hasSeenWhatsNew120: saved(false),
  hasSeenWhatsNew13: saved(false),
  hasSeenWhatsNew14: saved(false),
  hasSeenWhatsNew15: saved(false),
  hasSeenWhatsNew16: saved(false),
  hasSeenWhatsNew17: saved(false),
  hasSeenWhatsNew18: saved(false),
  hasSeenWhatsNew19: saved(false),
  hasSeenWhatsNew110: saved(false),
  hasSeenGameMode: saved(false),
  lastTab: saved<LastTab>("home"),
  hasRequestedReview: saved(false),
  unitSystem: saved<"auto" | UnitSystem>("auto"),
  elevationUnitSystem: saved<"auto" | "metric" | "imperial">("auto"),
  temperatureUnit: saved<"auto" | "celsius" | "fahrenheit">("auto"),
  preciseDistance: saved(false),
  speedFormat: saved<"perHour" | "perSecond">("perHour"),
  fabSide: saved<"right" | "left">("right"),
  mapStylePreference: saved<"auto" | "dark" | "light">("auto"),
  mapBasemap: saved<"standard" | "terrain">("standard"),
  defaultNavView: saved<"arrow" | "map">("arrow"),
  languageOverride: saved<string | null>(null),
  showGpsQuality: saved(false),
  showCompass: saved(true),
  showHeadingStripPin: saved(false),
  showHeadingSunMoon: saved(false),
  showHeadingDetails: saved(false),
  showSunMoon: saved(false),
  showWeather: saved(false),
  lastWeather: saved<LastWeather | null>(null),
  weatherSlot2: saved<WeatherModuleId>("wind"),
  weatherSlot3: saved<WeatherModuleId>("barometer"),
  highDetailDial: saved(false),
  showCompassPins: saved(true),
  compassPinRangeM: saved<number | null>(null),
  hiddenCompassGroupIds: saved<string[]>([]),
  showEta: saved(false),
  showNavDirections: saved(false),
  showCoordinates: saved(true),
  nightMode: saved(false),
  amoledMode: saved(false),
  coordFormat: saved<CoordFormat>("DD"),
  northMode: saved<NorthMode>("true"),
  cachedDeclination: saved<number>(0),
  headingTrim: saved<number>(0),
  hapticProfile: saved<HapticProfile>("standard"),
  powerMode: saved<"normal" | "saver">("normal"),
  pins: saved<Pin[]>([]),
  trashedPins: saved<TrashedPin[]>([]),
  groups: saved<PinGroup[]>([]),
  pinSortMode: saved<PinSortMode>("recent"),
  searchSortMode: saved<"relevance" | "distance">("relevance"),
  guessSection: saved<"mine" | "famous" | "countries" | "leaderboard">("mine"),
  activeRound: saved<ActiveCountryRound | null>(null),
  lifetimeCountryRounds: saved<number>(0),
  redrawsDay: saved<string | null>(null),
  redrawsUsed: saved<number>(0),
  trophies: saved<Record<string, TrophyUnlock>>({}),
  favoritesCollapsed: saved(false),
  elevationAnchor: saved<ElevationAnchor | null>(null),
  pendingAltitudePinIds: saved<string[]>([]),
  geocacheSearch: saved<GeocacheSearchPrefs>(defaultGeocacheSearchPrefs()),
  devThemeSeed: saved<string>(PELLMORA_RED),
  devThemeOverrideEnabled: saved(true),
  activeRally: saved<ActiveRallyInfo | null>(null),
  rallyUpdateMode: saved<RallyUpdateMode>("normal"),
  devGeocaching: saved(false),
  devGuess2Full: saved(false),
  devWeatherPreview: saved(false),
  devMockWeatherAlert: saved(false),
  devBarometerChart: saved(false),
  devRerouteButton: saved(false),
  devSearchFavorites: saved(false),
  devSearchPins: saved(false),
  devShowGpsDebug: saved(false),
  devShowTrailPointRings: saved(false),
  devShowVerticalDelta: saved(false),
  devMapFullHud: saved(false),
  devRallyStationaryBackoff: saved(false),
  devRallyNormalIntervalMs: saved<number>(RALLY_UPDATE_PROFILES.normal.intervalMs),
  devRallyPauseWhenStill: saved(false),
  devRallyMemberDebug: saved(false),
  rallySharingOutage: saved<RallySharingOutage | null>(null),
  devForcePoorGps: saved(false),
  devSimulateBudgetDevice: saved(false),
  courseUpHeading: saved(true),
  devForceArrival: saved(false),
  devForceGpsAcquiring: saved(false),
  devForceEtaArr: saved(false),
  trailsTab: saved(false),
  mapPreview: saved(false),
  pinWeather: saved(true),
  devForceFrameLoop: saved(false),
  devVerboseLogging: saved(false),
  devShowMockData: saved(false),
  devStoreScreenshots: saved(false),
  activeScreenshotFixtureId: saved<string | null>(null),
  devForceLocationDenied: saved(false),
  devForceLocationLockFailed: saved(false),
  devForceCompassInterference: saved(false),
  devForceCompassUnavailable: saved(false),
  devForcePinMarkersCoach: saved(false),
  devForceArcCoach: saved(false),
  devForceBatteryPackCoach: saved(false),
  devForceMagnetNotice: saved(false),
  devShowMagneticStrength: saved(false),
  devVisualizeApproach: saved(false),
  devApproachSim: saved(false),
  devShowGpsPulse: saved(false),
  devShowRallyBoost: saved(false),
  hasSeenPinMarkersCoach: saved(false),
  hasSeenArcCoach: saved(false),
  hasSeenBatteryPackCoach: saved(false),
  hasSeenMagnetNotice: saved(false),
  cloudBackupEnabled: saved(false),
  backupDeviceId: saved<string | null>(null),
  backupLastSyncedAt: saved<number | null>(null),
  backupProfileName: saved<string | null>(null),
  backupProfilePhoto: saved<string | null>(null),
  hasSeenRally: saved(false),
  hasDismissedRallyIntro: saved(false),
  hasSeenRallyBatteryPrompt: saved(false),
  appIcon: saved<AppIconId>("default"),
  gameModeEnabled: saved(false),
  guessBearingModel: saved<BearingModel>("globe"),
  hasChosenBearingModel: saved(false),
  hasSeenScoringHelp: saved(false),
  guesses: saved<Guess[]>([]),
  trails: saved<Record<string, Trail>>({}),
  trailNav: saved<Record<string, TrailNavEntry>>({}),
  trailIntervalM: saved<number>(TRAIL_INTERVAL_DEFAULT_M),
  trailStartThresholdM: saved<number>(TRAIL_START_THRESHOLD_DEFAULT_M),
  stepRecordingSince: saved<number | null>(null),
  stepsPromptCollapsed: saved(false),
  notificationPermissionAsked: saved(false),
  recordingTrailPinId: saved<string | null>(null),
  recordingPoints: saved<TrailPoint[]>([]),
  recordingAutoCreatedPin: saved(false),
  recordingOriginProvisional: saved(false),
  recordingStartedAt: saved<number | null>(null),
  recordingWeakSignalAck: saved(false),

  lockedBearing: live<number | null>(null),
  sharedUserLocation: live<SharedUserLocation | null>(null),
  locationPermissionStatus: live<LocationPermissionStatus>("unknown"),
  locationUnavailableReason: live<LocationUnavailableReason | null>(null),
  locationProbeDiag: live<LocationProbeDiag | null>(null),
  locationLockFailed: live(false),
  activeNavigationPinId: live<string | null>(null),
  activeNavigationTarget: live<LatLng | null>(null),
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
};

type Fields = typeof FIELDS;
export type FieldName = keyof Fields;
export type StateFields = { [K in FieldName]: Fields[K]["initial"] };

export const FIELD_NAMES = Object.keys(FIELDS) as FieldName[];
export const SAVED_FIELDS = FIELD_NAMES.filter((name) => FIELDS[name].saved);

export function defaultFields(): StateFields {
  return Object.fromEntries(
    FIELD_NAMES.map((name) => [name, FIELDS[name].initial]),
  ) as unknown as StateFields;
}
