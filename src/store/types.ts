import type * as v from "valibot";
import type { LatLng } from "@/geo/types";
import type * as schemas from "./schemas";

export type PinGeocache = v.InferOutput<typeof schemas.pinGeocacheSchema>;
export type Pin = v.InferOutput<typeof schemas.pinSchema>;
export type TrashedPin = v.InferOutput<typeof schemas.trashedPinSchema>;
export type AltitudeSource = NonNullable<Pin["altitudeSource"]>;
export type UnsavedPin = v.InferOutput<typeof schemas.unsavedPinSchema>;
export type PinGroup = v.InferOutput<typeof schemas.pinGroupSchema>;
export type Trail = v.InferOutput<typeof schemas.trailSchema>;
export type TrailNavEntry = v.InferOutput<typeof schemas.trailNavEntrySchema>;
export type TrailDestination = TrailNavEntry["destination"];
export type Guess = v.InferOutput<typeof schemas.guessSchema>;
export type ActiveCountryRound = v.InferOutput<typeof schemas.activeCountryRoundSchema>;
export type TrophyUnlock = v.InferOutput<typeof schemas.trophyUnlockSchema>;
export type ActiveRallyInfo = v.InferOutput<typeof schemas.activeRallyInfoSchema>;
export type RallySharingOutage = v.InferOutput<typeof schemas.rallySharingOutageSchema>;
export type QueuedRecord = v.InferOutput<typeof schemas.queuedRecordSchema>;
export type ElevationAnchor = v.InferOutput<typeof schemas.elevationAnchorSchema>;
export type GeocacheSearchPrefs = v.InferOutput<typeof schemas.geocacheSearchPrefsSchema>;
export type LastWeather = v.InferOutput<typeof schemas.lastWeatherSchema>;
export type WeatherSnapshot = v.InferOutput<typeof schemas.weatherSnapshotSchema>;
export type WeatherCondition = WeatherSnapshot["condition"];
export type WeatherHour = WeatherSnapshot["hourly"][number];
export type WeatherAlert = NonNullable<WeatherSnapshot["alerts"]>[number];

/** A new pin; the store adds the id, the creation time and the unseen flag. */
export type NewPin = Omit<Pin, "id" | "createdAt" | "unseen">;

/** Pin fields to change. A field that is present but undefined clears the pin's field. */
export type PinPatch = { [K in keyof Omit<Pin, "id">]?: Pin[K] | undefined };

export interface PinAltitude {
  altitudeMsl: number;
  altitudeAccuracy?: number;
  altitudeSource: AltitudeSource;
  pressureAtSave?: number;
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

export interface TrophyToastEntry {
  key: string;
  trophyId: string;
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

/**
 * What the new-pin sheet begins with: a place from another screen, or a form that was open when the
 * process ended. `trailPoints` is a line drawn on the map that becomes the new pin's trail; it starts
 * at the seed's position. With `pinId`, it is the form of that pin's editor.
 */
export interface PendingPinSeed extends Partial<UnsavedPin> {
  name: string;
}

export type LocationPermissionStatus = "unknown" | "granted" | "denied";
export type LocationUnavailableReason = "denied" | "coarse" | "servicesDisabled" | "error";

/** Details of the last permission probe. */
export interface LocationProbeDiag {
  servicesEnabled: boolean | null;
  rawStatus: string | null;
  canAskAgain: boolean | null;
  requested: boolean;
  requestedStatus: string | null;
  /** A live fix proved the permission although the platform reported none. */
  groundTruthFix: boolean;
  coarseLocation: boolean | null;
}

export type TabName = "home" | "map" | "compass" | "guess" | "settings" | "dev";
export type HapticProfile = "off" | "standard" | "textured";
export type PinSortMode = "recent" | "name" | "nearby";
