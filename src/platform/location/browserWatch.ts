import type { LocationFix } from "./types";

/** A browser reports changes only: after this long it is asked whether the position still holds. */
const ASK_AGAIN_MS = 10_000;

interface Follower {
  onFix: (fix: LocationFix) => void;
  onFailed: (error: Error) => void;
}

// One browser watch serves all: a second one hears nothing until the phone moves.
const followers = new Set<Follower>();
let watchId: number | null = null;
let askAgainTimer: ReturnType<typeof setTimeout> | undefined;
/** The position that holds now; null while the signal is lost or not yet there. */
let current: LocationFix | null = null;
let lastKnown: LocationFix | null = null;

export function lastKnownFix(): LocationFix | null {
  return lastKnown;
}

function toFix({ coords, timestamp }: GeolocationPosition): LocationFix {
  const { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed } = coords;
  return {
    coords: { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed },
    timestamp,
  };
}

function open() {
  watchId = navigator.geolocation.watchPosition(report, fail, { enableHighAccuracy: true });
}

function close() {
  clearTimeout(askAgainTimer);
  if (watchId !== null) navigator.geolocation.clearWatch(watchId);
  watchId = null;
  current = null;
}

function report(position: GeolocationPosition) {
  const fix = toFix(position);
  current = lastKnown = fix;
  clearTimeout(askAgainTimer);
  // Asked once only, never while it searches: opening anew would set a receiver back.
  askAgainTimer = setTimeout(() => {
    close();
    open();
  }, ASK_AGAIN_MS);
  // Whoever joins meanwhile is told on joining.
  const present = [...followers];
  for (const follower of present) follower.onFix(fix);
}

function fail(error: GeolocationPositionError) {
  current = null;
  // Any other error is a lost signal: the browser goes on looking by itself.
  if (error.code !== error.PERMISSION_DENIED) return;
  const left = [...followers];
  followers.clear();
  close();
  for (const follower of left) follower.onFailed(new Error(error.message));
}

export function followBrowser(follower: Follower): () => void {
  followers.add(follower);
  if (watchId === null) open();
  else if (current) {
    const fix = current;
    queueMicrotask(() => {
      if (followers.has(follower)) follower.onFix(fix);
    });
  }
  return () => {
    if (followers.delete(follower) && followers.size === 0) close();
  };
}
