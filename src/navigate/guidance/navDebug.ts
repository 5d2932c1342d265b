import { magneticHeading, toTrueHeading } from "@/sensors/heading";
import type { RotationVectorSample } from "@/sensors/rotationVector";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import type { Reading, Situation } from "./reading";

/** What one reading of the way was made from. */
export interface Moment {
  fix: SharedUserLocation;
  /** Since the position before it; null for the first one. */
  fixIntervalMs: number | null;
  rotation: RotationVectorSample | null;
  situation: Situation;
  reading: Reading;
}

/** The figures behind the guidance, for developers. */
export interface NavDebugState {
  /** Metres. */
  gpsAccuracy: number | null;
  poorSignal: boolean;
  /** m/s */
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
  heading: {
    /** The device's own, or made from its attitude. */
    headingSource: "device" | "attitude";
    magHeading: number;
    trueHeading: number;
    /** With the user's trim: what the arrow turns by. */
    filteredHeading: number;
    /** 0 to 3. */
    headingAccuracyLevel: number;
  } | null;
  /** True bearing to the point that the arrow shows. */
  bearing: number;
  /** From the top of the screen. */
  arrowAngle: number | null;
  distMeters: number;
}

export function navDebugState(moment: Moment): NavDebugState {
  const { fix, fixIntervalMs, rotation, situation, reading } = moment;
  const { user, target, accuracyM, attitude } = situation;
  const magHeading = rotation && magneticHeading(rotation);
  return {
    gpsAccuracy: accuracyM,
    poorSignal: gpsQuality(accuracyM) === "poor",
    gpsSpeed: fix.speed ?? 0,
    gpsTimestamp: fix.timestamp,
    gpsFixIntervalMs: fixIntervalMs,
    gpsAltitude: fix.altitude ?? null,
    gpsAltitudeAccuracy: fix.altitudeAccuracy ?? null,
    gpsMocked: fix.mocked ?? false,
    userLat: user.latitude,
    userLng: user.longitude,
    pinLat: target.latitude,
    pinLng: target.longitude,
    heading:
      attitude && magHeading !== null
        ? {
            headingSource: magHeading === rotation?.headingDeg ? "device" : "attitude",
            magHeading,
            trueHeading: toTrueHeading(magHeading, useAppStore.getState().cachedDeclination),
            filteredHeading: attitude.headingDeg,
            headingAccuracyLevel: attitude.accuracy,
          }
        : null,
    bearing: reading.bearingDeg,
    arrowAngle: reading.aimDeg,
    distMeters: reading.distanceM,
  };
}
