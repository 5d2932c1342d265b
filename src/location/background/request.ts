import type { BackgroundUpdates } from "@/platform/backgroundLocation/types";
import type { LocationAccuracy } from "@/platform/location/types";

/** Location updates that one consumer of the background service needs. */
export interface ConsumerRequest {
  accuracy: LocationAccuracy;
  /** Metres. */
  distanceInterval: number;
  /** Milliseconds; absent if only the distance matters. */
  timeInterval?: number;
  /** Milliseconds. Only compared and logged: the platform always uses the same interval. */
  deferredUpdatesInterval?: number;
  pausesUpdatesAutomatically?: boolean;
  /** Whether positions are needed after the user has swiped the app away. */
  outlivesApp?: boolean;
  notificationTitle: string;
  /** The consumer's line of the notification. */
  notificationBody: string;
}

/** Merges the consumers' requests; null without any. The title is the first consumer's. */
export function composeRequest(requests: readonly ConsumerRequest[]): ConsumerRequest | null {
  const [first] = requests;
  if (!first || requests.length === 1) return first ?? null;
  const times = requests.flatMap(({ timeInterval }) => timeInterval ?? []);
  return {
    accuracy: Math.max(...requests.map(({ accuracy }) => accuracy)) as LocationAccuracy,
    distanceInterval: Math.min(...requests.map(({ distanceInterval }) => distanceInterval)),
    // If one consumer sets no interval, it needs every fix.
    ...(times.length === requests.length ? { timeInterval: Math.min(...times) } : {}),
    deferredUpdatesInterval: Math.min(
      ...requests.map(({ deferredUpdatesInterval = 0 }) => deferredUpdatesInterval),
    ),
    pausesUpdatesAutomatically: requests.every((request) => request.pausesUpdatesAutomatically),
    outlivesApp: requests.some(({ outlivesApp }) => outlivesApp),
    notificationTitle: first.notificationTitle,
    notificationBody: requests.map(({ notificationBody }) => notificationBody).join(" · "),
  };
}

/** Whether both lead to the same location updates; only the notification may differ. */
export function sameLocationShape(a: ConsumerRequest | null, b: ConsumerRequest): boolean {
  return (
    a !== null &&
    a.accuracy === b.accuracy &&
    a.distanceInterval === b.distanceInterval &&
    a.timeInterval === b.timeInterval &&
    (a.deferredUpdatesInterval ?? 0) === (b.deferredUpdatesInterval ?? 0) &&
    Boolean(a.pausesUpdatesAutomatically) === Boolean(b.pausesUpdatesAutomatically)
  );
}

export function sameRequest(a: ConsumerRequest | null, b: ConsumerRequest): boolean {
  return (
    sameLocationShape(a, b) &&
    a?.notificationTitle === b.notificationTitle &&
    a.notificationBody === b.notificationBody
  );
}

export function describeRequest(request: ConsumerRequest): string {
  const { accuracy, distanceInterval, timeInterval, deferredUpdatesInterval = 0 } = request;
  const pause = request.pausesUpdatesAutomatically ? " pause=on" : "";
  return `acc=${accuracy} dist=${distanceInterval} time=${timeInterval ?? "none"} defer=${deferredUpdatesInterval}${pause}`;
}

/** The options with which the platform starts the service. */
export function startOptions(request: ConsumerRequest): BackgroundUpdates {
  return {
    accuracy: request.accuracy,
    distanceIntervalM: request.distanceInterval,
    timeIntervalMs: request.timeInterval,
    pausesAutomatically: request.pausesUpdatesAutomatically ?? false,
    endsWithApp: !request.outlivesApp,
    notification: { title: request.notificationTitle, body: request.notificationBody },
  };
}
