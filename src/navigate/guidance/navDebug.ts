import { magneticHeading, toTrueHeading } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import type { Fix } from "./inputs";
import type { Reading, Situation } from "./reading";

/** Raw values behind the guidance, for the debug panel. */
export interface NavDebugState {
  /** In metres. */
  gpsAccuracy: number | null;
  poorSignal: boolean;
  /** In m/s. */
  gpsSpeed: number;
  gpsTimestamp: number;
  gpsFixIntervalMs: number | null;
  gpsAltitude: number | null;
  gpsAltitudeAccuracy: number | null;
  gpsMocked: boolean;
  userLat: number;
  userLng: number;
  pinLat: number;
  pinLng: number;
  /** The device's own heading, or one computed from its attitude. */
  headingSource: "none" | "device" | "attitude";
  magHeading: number | null;
  trueHeading: number | null;
  /** With the user's trim; the arrow uses this one. */
  filteredHeading: number | null;
  /** 0 to 3. */
  headingAccuracyLevel: number | null;
  /** True bearing to the point that the arrow shows. */
  bearing: number;
  /** Angle of the arrow, clockwise from the top of the screen. */
  arrowAngle: number | null;
  distMeters: number;
}

function headingSource(rotation: RotationVectorSample | null): NavDebugState["headingSource"] {
  if (!rotation) return "none";
  return magneticHeading(rotation) === rotation.headingDeg ? "device" : "attitude";
}

export function navDebugState(
  { fix, rotation }: { fix: Fix; rotation: RotationVectorSample | null },
  { user, target, accuracyM, attitude }: Situation,
  reading: Reading,
): NavDebugState {
  const { position } = fix;
  const magHeading = rotation && magneticHeading(rotation);
  const { cachedDeclination } = useAppStore.getState();
  return {
    gpsAccuracy: accuracyM,
    poorSignal: gpsQuality(accuracyM) === "poor",
    gpsSpeed: position.speed ?? 0,
    gpsTimestamp: position.timestamp,
    gpsFixIntervalMs: fix.intervalMs,
    gpsAltitude: position.altitude ?? null,
    gpsAltitudeAccuracy: position.altitudeAccuracy ?? null,
    gpsMocked: position.mocked ?? false,
    userLat: user.latitude,
    userLng: user.longitude,
    pinLat: target.latitude,
    pinLng: target.longitude,
    headingSource: headingSource(rotation),
    magHeading,
    trueHeading: magHeading === null ? null : toTrueHeading(magHeading, cachedDeclination),
    filteredHeading: attitude?.headingDeg ?? null,
    headingAccuracyLevel: attitude?.accuracy ?? null,
    bearing: reading.bearingDeg,
    arrowAngle: reading.aimDeg,
    distMeters: reading.distanceM,
  };
}
