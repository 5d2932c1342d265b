import type { BackgroundUpdates } from "@/platform/backgroundLocation/types";
import type { LocationAccuracy } from "@/platform/location/types";

/** What one consumer asks of the background location service. */
export interface ConsumerRequest {
  accuracy: LocationAccuracy;
  /** Metres. */
  distanceInterval: number;
  /** Milliseconds; absent where only distance counts. */
  timeInterval?: number;
  pausesUpdatesAutomatically?: boolean;
  notificationTitle: string;
  /** The consumer's line of the notification. */
  notificationBody: string;
}

/** One request that serves all; null when nobody asks. The first one names the notification. */
export function composeRequest(requests: readonly ConsumerRequest[]): ConsumerRequest | null {
  const [first] = requests;
  if (!first || requests.length === 1) return first ?? null;
  const times = requests.flatMap(({ timeInterval }) => timeInterval ?? []);
  return {
    accuracy: Math.max(...requests.map(({ accuracy }) => accuracy)) as LocationAccuracy,
    distanceInterval: Math.min(...requests.map(({ distanceInterval }) => distanceInterval)),
    // Who sets no time wants every fix of the distance.
    ...(times.length === requests.length ? { timeInterval: Math.min(...times) } : {}),
    pausesUpdatesAutomatically: requests.every((request) => request.pausesUpdatesAutomatically),
    notificationTitle: first.notificationTitle,
    notificationBody: requests.map(({ notificationBody }) => notificationBody).join(" · "),
  };
}

/** Whether the phone would take its positions in the same way. */
export function sameLocationShape(a: ConsumerRequest | null, b: ConsumerRequest): boolean {
  return (
    a !== null &&
    a.accuracy === b.accuracy &&
    a.distanceInterval === b.distanceInterval &&
    a.timeInterval === b.timeInterval &&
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
  const { accuracy, distanceInterval, timeInterval, pausesUpdatesAutomatically } = request;
  const pause = pausesUpdatesAutomatically ? " pause=on" : "";
  return `acc=${accuracy} dist=${distanceInterval} time=${timeInterval ?? "none"}${pause}`;
}

export function toUpdates(request: ConsumerRequest): BackgroundUpdates {
  return {
    accuracy: request.accuracy,
    distanceIntervalM: request.distanceInterval,
    timeIntervalMs: request.timeInterval,
    pausesAutomatically: request.pausesUpdatesAutomatically ?? false,
    notification: { title: request.notificationTitle, body: request.notificationBody },
  };
}
