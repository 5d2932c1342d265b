import { compareClocks } from "@/geo/trail/trailClock";
import type { LocationFix } from "@/platform/location/types";
import type { SharedUserLocation } from "@/store/types";
import { stampWithDeviceTime } from "./positionAge";

/** Devices report an unknown course or its accuracy as a negative value. */
function known(value: number | null | undefined): number | null {
  return value != null && Number.isFinite(value) && value >= 0 ? value : null;
}

export function fromLastKnownFix({ coords, timestamp, mocked }: LocationFix): SharedUserLocation {
  return {
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy ?? null,
    speed: coords.speed ?? null,
    timestamp,
    altitude: coords.altitude ?? null,
    altitudeAccuracy: coords.altitudeAccuracy ?? null,
    mocked: mocked ?? false,
  };
}

export function fromLiveFix(fix: LocationFix): SharedUserLocation {
  compareClocks(fix.timestamp);
  return stampWithDeviceTime({
    ...fromLastKnownFix(fix),
    course: known(fix.coords.heading),
    courseAccuracy: known(fix.coords.courseAccuracy),
    speedAccuracy: known(fix.coords.speedAccuracy),
  });
}
