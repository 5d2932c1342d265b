// The phone's position and heading, and how the app gets them.
import { app, date, every, time } from "./clock.ts";
import type { NativeModule } from "./nativeObjects.ts";
import { isGranted } from "./permissions.ts";

export const device = {
  latitude: 52.52,
  longitude: 13.405,
  /** Degrees clockwise from north. */
  heading: 0,
  speed: 0,
  hasCompass: true,
  isLocationOn: true,
  /** False until the satellites are found. */
  hasSignal: true,
  /** Of its positions, in metres. */
  accuracy: 5,
  /** The app's battery usage is "Restricted". */
  isBackgroundRestricted: false,
  /** The battery saver stops positions while the screen is off. */
  isLocationOffWithScreen: false,
  /** Id of the launcher's shortcut chosen last, until the app has taken it. */
  shortcut: null as string | null,
};

function refuse(): never {
  throw Object.assign(new Error("The phone refuses it."), { code: "E_REFUSED" });
}

const positionNow = () => ({
  coords: {
    latitude: device.latitude,
    longitude: device.longitude,
    altitude: 40,
    accuracy: device.accuracy,
    altitudeAccuracy: 3,
    heading: device.speed > 0 ? device.heading : 0,
    speed: device.speed,
  },
  timestamp: date(),
  mocked: false,
});

const hasPosition = () => device.isLocationOn && device.hasSignal && isGranted("ExpoLocation");
const position = () => (hasPosition() ? positionNow() : refuse());

interface TaskOptions {
  foregroundService?: { killServiceOnDestroy?: boolean };
}

interface Task {
  getsPositions: boolean;
  endsWithWindow: boolean;
}

const tasks = new Map<string, Task>();
/** expo-location's Android service. Without it, tasks get no positions in the background. */
let isServiceRunning = false;
/** Position watches by id, and whether the app was in the foreground when each began. */
const watches = new Map<number, boolean>();

/** As expo-location does it. */
export const location = {
  hasServicesEnabledAsync: () => device.isLocationOn,
  getLastKnownPositionAsync: position,
  getCurrentPositionAsync: position,
  watchPositionImplAsync: (id: number) =>
    isGranted("ExpoLocation") ? void watches.set(id, app.isInFront) : refuse(),
  removeWatchAsync: (id: number) => void watches.delete(id),
  startLocationUpdatesAsync(name: string, { foregroundService }: TaskOptions) {
    if (!app.isInFront || !isGranted("ExpoLocation")) refuse();
    // While the location is off it asks Android for no positions, and never again by itself.
    const getsPositions = device.isLocationOn;
    const endsWithWindow = Boolean(foregroundService?.killServiceOnDestroy);
    tasks.set(name, { getsPositions, endsWithWindow });
    isServiceRunning = true;
  },
  stopLocationUpdatesAsync(name: string) {
    if (tasks.delete(name)) isServiceRunning = false;
  },
  hasStartedLocationUpdatesAsync: (name: string) => tasks.has(name),
  reverseGeocodeAsync: () => [{ city: "Berlin", street: "Unter den Linden" }],
};

export const foregroundServices = () =>
  isServiceRunning ? ["expo.modules.location.services.LocationTaskService"] : [];

/** As when the app is swiped away. The tasks stay registered. */
export function endServiceOfWindow(): void {
  if ([...tasks.values()].some(({ endsWithWindow }) => endsWithWindow)) isServiceRunning = false;
}

function sendPosition(modules: Record<string, NativeModule>) {
  if (!hasPosition()) return;
  for (const [watchId, wasInFront] of watches) {
    // Android ends what was asked for in front when the app leaves it.
    if (wasInFront && !app.isInFront) continue;
    const details = { watchId, location: positionNow() };
    modules.ExpoLocation?.emit("Expo.locationChanged", details);
  }
  for (const [taskName, { getsPositions }] of tasks) {
    if (!getsPositions || !(app.isInFront || isServiceRunning)) continue;
    app.openTasks += 1;
    modules.ExpoTaskManager?.emit("TaskManager.executeTask", {
      data: { locations: [positionNow()] },
      error: null,
      executionInfo: { taskName, eventId: String(time()) },
    });
  }
}

function sendHeading(modules: Record<string, NativeModule>) {
  if (!device.hasCompass) return;
  const half = (-device.heading * Math.PI) / 360;
  const turn = { qx: 0, qy: 0, qz: Math.sin(half), qw: Math.cos(half) };
  const reading = { ...turn, accuracy: 3, screenAngleDeg: 0 };
  modules.PellmoraRotationVector?.emit("onRotationVector", reading);
  const field = { x: 20, y: 0, z: -40, timestamp: time() / 1000 };
  modules.ExponentMagnetometer?.emit("magnetometerDidUpdate", field);
}

export function startSensors(modules: Record<string, NativeModule>): void {
  every(100, () => sendHeading(modules));
  every(1000, () => {
    sendPosition(modules);
    const reading = { pressure: 1013.2, timestamp: time() / 1000 };
    modules.ExpoBarometer?.emit("barometerDidUpdate", reading);
  });
}
