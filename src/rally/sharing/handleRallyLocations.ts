import { loadPersistedRallyUser, warmRallyCredential } from "@/cloud/credential";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { msSince } from "@/lib/msSince";
import { rlog } from "@/location/log";
import type { LocationFix } from "@/platform/location/types";
import { enforceBackgroundTransport, nudgeRallyConnection } from "@/rally/core/connection";
import { pollRallyMembers } from "@/rally/core/watch";
import { type RallyUpdateProfile, resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { pollMyFocus } from "./myFocus";
import { noteRallyDelivery } from "./outage";
import { getLastPublished, publishRallyPosition } from "./publish";
import { updateStationary } from "./stationary";

/** Share of the interval after which a publish is due, because fixes may arrive a little early. */
const DUE_FACTOR = 0.8;

interface PublishInput {
  profile: RallyUpdateProfile;
  /** Time since the last publish. */
  elapsedMs: number;
  /** Position of the last publish. */
  from: LatLng | null;
  /** Position of the new fix. */
  to: LatLng;
  accuracyM: number | null | undefined;
}

/** Time until the next publish. 0 if it is due, or if the phone has moved far enough. */
export function waitMs({ profile, elapsedMs, from, to, accuracyM }: PublishInput): number {
  const leftMs = profile.intervalMs * DUE_FACTOR - elapsedMs;
  if (leftMs <= 0) return 0;
  const minMoveM = Math.max(profile.distanceM, 2 * (accuracyM ?? 0));
  const hasMoved = profile.distanceM > 0 && from !== null && distanceBetween(from, to) >= minMoveM;
  return hasMoved ? 0 : leftMs;
}

const THROTTLE_LOG_INTERVAL_MS = 15_000;

/** Number of fixes since the last publish. */
let throttled = 0;
let throttleLoggedAt = 0;

/** Publishes the newest fix if that is due. Each batch of fixes also triggers the background polls. */
export async function handleRallyLocations(fixes: readonly LocationFix[]): Promise<void> {
  const newest = fixes.at(-1);
  if (!newest) return;
  noteRallyDelivery();
  await loadPersistedRallyUser();
  enforceBackgroundTransport();
  warmRallyCredential();
  nudgeRallyConnection();
  void pollMyFocus();
  void pollRallyMembers();

  const { coords, timestamp } = newest;
  updateStationary(coords);
  const last = getLastPublished();
  const { rallyUpdateMode, devRallyNormalIntervalMs } = useAppStore.getState();
  const leftMs = waitMs({
    profile: resolveRallyProfile(rallyUpdateMode, devRallyNormalIntervalMs),
    elapsedMs: msSince(last?.at ?? 0),
    from: last,
    to: coords,
    accuracyM: coords.accuracy,
  });
  if (leftMs > 0) {
    throttled += fixes.length;
    if (msSince(throttleLoggedAt) < THROTTLE_LOG_INTERVAL_MS) return;
    throttleLoggedAt = Date.now();
    const left = Math.round(leftMs / 1000);
    return rlog(
      `[rally] bg task alive — throttled ${throttled} fix(es), next publish in ${left} s`,
    );
  }
  const { latitude, longitude, accuracy } = coords;
  rlog(
    `[rally] bg task fix ${latitude} ${longitude} acc ${accuracy} batch ${fixes.length} dropped ${throttled}`,
  );
  throttled = 0;
  await publishRallyPosition(coords, timestamp);
}
