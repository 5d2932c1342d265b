import { loadPersistedRallyUser, warmRallyCredential } from "@/account/credential";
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

/** Fixes may arrive a little early. */
const DUE_FACTOR = 0.8;

interface Batch {
  profile: RallyUpdateProfile;
  /** Since the last publish. */
  elapsedMs: number;
  /** The position published then. */
  from: LatLng | null;
  at: LatLng;
  accuracyM: number | null | undefined;
}

/** How long until the next publish is due; 0 when it is, or when the phone has moved far enough. */
export function waitMs({ profile, elapsedMs, from, at, accuracyM }: Batch): number {
  const leftMs = profile.intervalMs * DUE_FACTOR - elapsedMs;
  if (leftMs <= 0) return 0;
  const farM = Math.max(profile.distanceM, 2 * (accuracyM ?? 0));
  const hasMoved = profile.distanceM > 0 && from !== null && distanceBetween(from, at) >= farM;
  return hasMoved ? 0 : leftMs;
}

const THROTTLE_LINES_EVERY_MS = 15_000;

let throttled = 0;
let throttleLineAt = 0;

/** Publishes the newest fix when it is due. Each batch also triggers the polls of the background. */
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
    at: coords,
    accuracyM: coords.accuracy,
  });
  if (leftMs > 0) {
    throttled += fixes.length;
    if (msSince(throttleLineAt) < THROTTLE_LINES_EVERY_MS) return;
    throttleLineAt = Date.now();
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
  await publishRallyPosition(coords, timestamp, "task");
}
