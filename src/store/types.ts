import type {
  BearingModel,
  GuessConfidence,
  GuessDifficulty,
  LatLng,
  PressureSample,
  TrailElevation,
  TrailPoint,
} from "@/geo/types";

/** The geocache a pin was made from, kept as the listing gave it. */
export interface PinGeocache {
  uid: string;
  code: string;
  source: string;
  type: string;
  /** 0 when the listing gives none. */
  difficulty: number;
  terrain: number;
  size: string;
  url: string;
  /** The posted coordinates are not the cache's place (mystery and multi caches). */
  postedCoordsOnly: boolean;
}

export type AltitudeSource = "api" | "barometer";

export interface Pin extends LatLng {
  id: string;
  name: string;
  /** Icon id of the pin icon catalogue. */
  category: string;
  photoUri: string | null;
  createdAt: number;
  /** True until the user opens the pin for the first time. */
  unseen: boolean;
  groupId?: string | null;
  notes?: string;
  /** Metres; absent for pasted, picked or searched positions. */
  accuracy?: number;
  pressureAtSave?: number;
  /** A temporary pin is removed once this time is reached. */
  expiresAt?: number;
  altitudePending?: boolean;
  altitudeMsl?: number;
  altitudeAccuracy?: number;
  altitudeSource?: AltitudeSource;
  favorite?: boolean;
  geocache?: PinGeocache;
}

export interface TrashedPin extends Pin {
  /** Missing in what early releases threw away: that stays until a person removes it. */
  deletedAt?: number;
}

/** A pin as its maker hands it over: the store adds the id, the creation time and the unseen flag. */
export type NewPin = Omit<Pin, "id" | "createdAt" | "unseen">;

/** Pin fields to change; a field present as undefined clears the pin's field. */
export type PinPatch = { [K in keyof Omit<Pin, "id">]?: Pin[K] | undefined };

export interface PinAltitude {
  altitudeMsl: number;
  altitudeAccuracy?: number;
  altitudeSource: AltitudeSource;
  pressureAtSave?: number;
}

export interface PinGroup {
  id: string;
  name: string;
  /** A group colour id, not a colour value. */
  color: string;
  createdAt: number;
  collapsed: boolean;
}

export interface Trail {
  pinId: string;
  /** Keeps its identity while only the elevation or the steps change. */
  points: TrailPoint[];
  startedAt: number;
  endedAt: number;
  intervalM: number;
  pressureTimeline?: PressureSample[];
  drawn?: true;
  elevationPending?: true;
  stepsPending?: true;
  steps?: number;
  elevation?: TrailElevation;
}

export type TrailDestination = "end" | "start";

/** What the navigate screen remembers of a pin while following its trail. */
export interface TrailNavEntry {
  lastIndex: number;
  destination: TrailDestination;
}

export interface ImportedTrail {
  points: (LatLng & { t: number; gap?: boolean })[];
  drawn: boolean;
  startedAt: number;
  endedAt: number;
}

export interface GpxImportItem extends LatLng {
  name: string;
  notes: string | null;
  category: string;
  trail: ImportedTrail | null;
}

export interface Guess {
  id: string;
  /** A pin id, a landmark id ("lm-" and a slug) or a country id ("cc-" and its code). */
  pinId: string;
  timestamp: number;
  guessBearing: number;
  actualBearing: number;
  distanceMeters: number;
  errorDegrees: number;
  score: number;
  confidence: GuessConfidence;
  /** Records of early releases lack it and count as "globe". */
  bearingModel?: BearingModel;
  arcHalfWidthDeg?: number;
  difficulty?: GuessDifficulty;
  effectiveErrorDegrees?: number;
}

export interface ActiveCountryRound {
  code: string;
  difficulty: GuessDifficulty;
  bearingModel: BearingModel;
  drawnAt: number;
  arcHalfWidthDeg: number;
  arcCenterBearing: number;
  distanceMeters: number;
  /** Countries redrawn away in this round, oldest first. */
  excludedCodes: string[];
}

export interface TrophyUnlock {
  unlockedAt: number;
}

export interface TrophyToastEntry {
  key: string;
  trophyId: string;
}

export interface ActiveRallyInfo {
  id: string;
  role: "host" | "member";
  name: string;
  expiresAt: number;
}

export interface RallySharingOutage {
  from: number;
  to: number;
  cause: "process-killed" | "service-stopped" | "writes-failing" | "no-fixes";
}

export interface SharedUserLocation extends LatLng {
  accuracy: number | null;
  /** m/s */
  speed: number | null;
  timestamp: number;
  altitude?: number | null;
  altitudeAccuracy?: number | null;
  mocked?: boolean;
  course?: number | null;
  courseAccuracy?: number | null;
  speedAccuracy?: number | null;
}

/** The barometric altitude reference: sea-level pressure worked out from a looked-up altitude. */
export interface ElevationAnchor {
  p0Hpa: number;
  capturedAt: number;
  lat: number;
  lng: number;
  altitudeMsl: number;
}

/** A place handed to the new-pin sheet by another screen. */
export interface PendingPinSeed extends LatLng {
  name: string;
  /** A line drawn on the map that becomes the new pin's trail; starts at the seed's position. */
  trailPoints?: LatLng[];
}

export type LocationPermissionStatus = "unknown" | "granted" | "denied";
export type LocationUnavailableReason = "denied" | "coarse" | "servicesDisabled" | "error";

/** How the last permission probe came to its answer. */
export interface LocationProbeDiag {
  servicesEnabled: boolean | null;
  rawStatus: string | null;
  canAskAgain: boolean | null;
  requested: boolean;
  requestedStatus: string | null;
  /** The grant was shown by a live fix, against the platform's own answer. */
  groundTruthFix: boolean;
  coarseLocation: boolean | null;
}

export interface GeocacheSearchPrefs {
  radiusKm: number;
  /** Empty means every type. */
  types: string[];
  /** Empty means every size. */
  sizes: string[];
  difficultyMax: number;
  terrainMax: number;
  excludeFound: boolean;
}

export type WeatherCondition =
  | "clear"
  | "partlyCloudy"
  | "cloudy"
  | "wind"
  | "fog"
  | "drizzle"
  | "rain"
  | "scatteredShowers"
  | "hail"
  | "snow"
  | "storm"
  | "hurricane"
  | "tornado";

export interface WeatherHour {
  startsAt: number;
  temperatureC: number;
  condition: WeatherCondition;
  precipChance: number;
  isDaylight: boolean;
  windSpeedKph?: number;
  windFromDeg?: number;
  uvIndex?: number;
  humidity?: number;
  pressureHpa?: number;
}

export interface WeatherAlert {
  id: string;
  name: string;
  severity: "extreme" | "severe" | "moderate" | "minor" | "unknown";
  source: string | null;
  expiresAt: number | null;
  detailsURL: string | null;
}

export interface WeatherSnapshot {
  temperatureC: number;
  feelsLikeC: number;
  windFromDeg: number;
  windSpeedKph: number;
  windGustKph: number | null;
  condition: WeatherCondition;
  isDaylight: boolean;
  precipChance: number;
  fetchedAt: number;
  observedAt: number;
  hourly: WeatherHour[];
  attributionURL: string | null;
  pressureHpa: number | null;
  pressureTrend: "rising" | "falling" | "steady" | null;
  uvIndex: number | null;
  humidity: number | null;
  visibilityM: number | null;
  dewPointC: number | null;
  alerts?: WeatherAlert[];
}

export interface LastWeather {
  result: WeatherSnapshot;
  lat: number;
  lng: number;
}

export type TabName = "home" | "map" | "compass" | "guess" | "settings" | "dev";
export type LastTab = Exclude<TabName, "dev">;
export type HapticProfile = "off" | "standard" | "textured";
export type AppIconId = "default" | "dark" | "carbon";
export type PinSortMode = "recent" | "name" | "nearby";
