import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { msSince } from "@/lib/msSince";
import { isOutdated, positionAgeMs } from "@/location/positionAge";
import { shownLocation } from "@/location/shownLocation";
import { computeReferencePressure, pressureToAltitudeMsl } from "@/sensors/atmosphere";
import { getPressureStreamState, readPressureOnce } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";
import type { AltitudeSource, ElevationAnchor } from "@/store/types";
import { getElevation } from "./lookup";

export interface CurrentElevation {
  /** Metres above mean sea level. */
  altitudeMsl: number;
  source: AltitudeSource;
  /** The reference for the air pressure is too old. */
  isStale: boolean;
}

interface LastLookup extends LatLng {
  atMs: number;
}

/** Lookups so far. The caller keeps them while the user moves on. */
export interface LookupMemory {
  /** The last successful lookup. */
  last: LastLookup | null;
  /** Time of the last lookup, whatever its outcome. */
  startedAtMs?: number;
}

const LOOKUP_AGE_MS = 300_000;
/** Services limit the lookups of a day, and a drive reaches another place every few seconds. */
const UNSEEN_LOOKUP_INTERVAL_MS = 300_000;
const LOOKUP_DISTANCE_M = 200;
const CHECK_INTERVAL_MS = 60_000;
const BAROMETER_TICK_MS = 2000;
const ANCHOR_AGE_MS = 86_400_000;
const ANCHOR_STALE_MS = 3_600_000;
const SAME_ALTITUDE_M = 3;
/** Older readings are ignored. */
const PRESSURE_AGE_MS = 5000;

function isLookupDue(last: LastLookup | null, at: LatLng, nowMs: number): boolean {
  if (!last || distanceBetween(last, at) > LOOKUP_DISTANCE_M) return true;
  const position = shownLocation();
  // If the user has moved on, the barometer would be calibrated with the height of the old place.
  const mayHaveMoved = position !== null && isOutdated(positionAgeMs(position));
  return nowMs - last.atMs > LOOKUP_AGE_MS && !mayHaveMoved;
}

/** Altitude from the air pressure, relative to a known height. */
function barometricElevation(
  pressureHpa: number | null,
  anchor: ElevationAnchor | null,
  nowMs: number,
): CurrentElevation | null {
  if (pressureHpa === null || !anchor) return null;
  const ageMs = nowMs - anchor.capturedAt;
  if (ageMs > ANCHOR_AGE_MS) return null;
  return {
    altitudeMsl: pressureToAltitudeMsl(pressureHpa, anchor.p0Hpa),
    source: "barometer",
    isStale: ageMs > ANCHOR_STALE_MS,
  };
}

/** Keeps the known height for small pressure changes, which are weather. */
export function settledElevation(
  elevation: CurrentElevation,
  { altitudeMsl }: ElevationAnchor,
): CurrentElevation {
  const isSame = Math.abs(elevation.altitudeMsl - altitudeMsl) <= SAME_ALTITUDE_M;
  return isSame ? { ...elevation, altitudeMsl, source: "api" } : elevation;
}

function livePressureHpa(): number | null {
  const stream = getPressureStreamState();
  return stream && Date.now() - stream.sampleAt <= PRESSURE_AGE_MS ? stream.hPa : null;
}

/** Reports the altitude of a place until it is stopped. Looks it up less often while nobody sees it. */
export function followElevation(
  place: LatLng,
  memory: LookupMemory,
  show: (elevation: CurrentElevation | null) => void,
  isSeen = () => true,
): () => void {
  const { latitude, longitude } = place;
  const over = new AbortController();
  /** A lookup is due, but has to wait because nobody sees the altitude. */
  let isPostponed = false;
  // The phone's air pressure doesn't belong to a simulated position.
  const isSimulated = useAppStore.getState().stagedFields !== null;

  function showBarometric(isSettled: boolean) {
    const anchor = isSimulated ? null : useAppStore.getState().elevationAnchor;
    const elevation = barometricElevation(livePressureHpa(), anchor, Date.now());
    if (elevation && anchor) show(isSettled ? settledElevation(elevation, anchor) : elevation);
  }

  async function refresh() {
    if (!isLookupDue(memory.last, place, Date.now())) return;
    const isRecent = msSince(memory.startedAtMs ?? 0) < UNSEEN_LOOKUP_INTERVAL_MS;
    isPostponed = isRecent && !isSeen();
    if (isPostponed) return;
    memory.startedAtMs = Date.now();
    try {
      const { altitudeMsl } = await getElevation(latitude, longitude, over.signal);
      if (over.signal.aborted) return;
      memory.last = { latitude, longitude, atMs: Date.now() };
      show({ altitudeMsl, source: "api", isStale: false });
      const pressureHpa = isSimulated ? null : await readPressureOnce();
      if (over.signal.aborted || pressureHpa === null) return;
      useAppStore.getState().setElevationAnchor({
        p0Hpa: computeReferencePressure(pressureHpa, altitudeMsl),
        capturedAt: Date.now(),
        lat: latitude,
        lng: longitude,
        altitudeMsl,
      });
    } catch {
      if (over.signal.aborted) return;
      if (memory.last && distanceBetween(memory.last, place) > LOOKUP_DISTANCE_M) {
        memory.last = null;
        show(null);
      } else if (!memory.last && livePressureHpa() !== null) {
        // Removes the barometer's last altitude: its reference may have become too old for another one.
        show(null);
      }
      showBarometric(false);
    }
  }

  function update() {
    showBarometric(true);
    if (isPostponed && isSeen()) void refresh();
  }

  showBarometric(false);
  void refresh();
  const check = setInterval(refresh, CHECK_INTERVAL_MS);
  const tick = setInterval(update, BAROMETER_TICK_MS);
  return () => {
    over.abort();
    clearInterval(check);
    clearInterval(tick);
  };
}
