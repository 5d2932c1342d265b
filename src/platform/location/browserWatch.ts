import { onBrowserPermissionChange, readBrowserPermission } from "./browserPermission";
import { type LocationFix, type LocationService, WALKING_MPS } from "./types";

/** Browsers report only changes: after this time the watch restarts to confirm the position. */
const RESTART_AFTER_MS = 10_000;
/**
 * iPhones first report their last known position, which can be hours old. After a pause of this length, a
 * position older than this is held back until the next one comes.
 */
const MAX_FIRST_AGE_MS = 20_000;
/** After this time without another position, the old one is delivered. */
const MAX_FIRST_WAIT_MS = 10_000;

/** Accuracy of all positions in Chrome on Android if the user allows only approximate ones. */
const APPROXIMATE_ACCURACY_M = 2000;

interface Follower {
  onFix: (fix: LocationFix) => void;
  onFailed: (error: Error) => void;
}

// All followers share one browser watch: a second one would get no position until the phone moves.
const followers = new Set<Follower>();
let watchId: number | null = null;
let restartTimer: ReturnType<typeof setTimeout> | undefined;
/** Current position; null before the first fix and while the signal is lost. */
let current: LocationFix | null = null;
let lastKnown: LocationFix | null = null;
/** Time of the last delivery to the followers, ms since the epoch. */
let deliveredMs = -Infinity;
/** The old position that is held back, and the timer that delivers it. */
let waiting: { fix: LocationFix; timer: ReturnType<typeof setTimeout> } | null = null;
let endPermissionWatch = () => {};

export function lastKnownFix(): LocationFix | null {
  return lastKnown;
}

export const looksApproximate: LocationService["looksApproximate"] = (accuracyM) =>
  accuracyM === APPROXIMATE_ACCURACY_M && /Android/.test(navigator.userAgent);

function toFix({ coords, timestamp }: GeolocationPosition): LocationFix {
  const { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed } = coords;
  return {
    coords: { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed },
    timestamp,
  };
}

function open() {
  watchId = navigator.geolocation.watchPosition(report, fail, { enableHighAccuracy: true });
  // Firefox goes on reporting positions after the user has blocked them.
  endPermissionWatch = onBrowserPermissionChange(async () => {
    const { status } = await readBrowserPermission();
    if (status === "denied") end("Location permission is denied");
  });
}

function close() {
  clearTimeout(restartTimer);
  endPermissionWatch();
  stopWaiting();
  if (watchId !== null) navigator.geolocation.clearWatch(watchId);
  watchId = null;
  current = null;
}

function scheduleRestart() {
  clearTimeout(restartTimer);
  restartTimer = setTimeout(() => void restart(), RESTART_AFTER_MS);
}

/**
 * Restarts the watch, once the permission is granted. After a grant has ended, a running watch still
 * delivers positions, but a new one would not.
 */
async function restart() {
  const id = watchId;
  const { status } = await readBrowserPermission();
  if (id !== watchId) return;
  if (status !== "granted") return scheduleRestart();
  close();
  open();
}

function stopWaiting() {
  clearTimeout(waiting?.timer);
  waiting = null;
}

function report(position: GeolocationPosition) {
  const fix = toFix(position);
  if (waiting?.fix.timestamp === fix.timestamp) return;
  const now = Date.now();
  const ageMs = now - fix.timestamp;
  const isFirst = !waiting && now - deliveredMs > MAX_FIRST_AGE_MS;
  if (isFirst && ageMs > MAX_FIRST_AGE_MS) {
    const { accuracy: accuracyM } = position.coords;
    // Adds what the user may have walked since. Not to an approximate position, which `looksApproximate` recognises by
    // its exact accuracy.
    const walkedM = looksApproximate(accuracyM) ? 0 : (ageMs / 1000) * WALKING_MPS;
    const old = { ...fix, coords: { ...fix.coords, accuracy: accuracyM + walkedM } };
    waiting = { fix: old, timer: setTimeout(deliver, MAX_FIRST_WAIT_MS, old) };
    return;
  }
  // A restarted watch reports the same position again, without what its age has added to the accuracy.
  deliver(lastKnown?.timestamp === fix.timestamp ? lastKnown : fix);
}

function deliver(fix: LocationFix) {
  stopWaiting();
  current = lastKnown = fix;
  deliveredMs = Date.now();
  // Restarts once per fix, not repeatedly: each restart makes a searching receiver start over.
  scheduleRestart();
  // Copied: `followBrowser` sends the fix to followers that are added during the loop.
  const present = [...followers];
  for (const follower of present) follower.onFix(fix);
}

function fail(error: GeolocationPositionError) {
  current = null;
  // Any other error is a lost signal: the browser keeps searching by itself.
  if (error.code === error.PERMISSION_DENIED) end(error.message);
}

/** Ends the watch for all followers. */
function end(reason: string) {
  const left = [...followers];
  followers.clear();
  close();
  for (const follower of left) follower.onFailed(new Error(reason));
}

export function followBrowser(follower: Follower): () => void {
  followers.add(follower);
  if (watchId === null) open();
  else if (current && Date.now() - deliveredMs <= MAX_FIRST_AGE_MS) {
    const fix = current;
    queueMicrotask(() => {
      if (followers.has(follower)) follower.onFix(fix);
    });
  }
  return () => {
    if (followers.delete(follower) && followers.size === 0) close();
  };
}
