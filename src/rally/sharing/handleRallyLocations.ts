import { loadPersistedRallyUser, warmRallyCredential } from "@/account/credential";
import { rlog } from "@/location/log";
import type { LocationFix } from "@/platform/location/types";
import { msSince } from "@/lib/msSince";
import { pollRallyMembers } from "@/rally/core/watch";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { waitMs } from "./cadence";
import { pollMyFocus } from "./myFocus";
import { noteRallyDelivery } from "./outage";
import { getLastPublished, publishRallyPosition } from "./publish";
import { updateStationary } from "./stationary";
import { enforceBackgroundTransport, nudgeRallyConnection } from "./transport";

const THROTTLE_LINES_EVERY_MS = 15_000;

let throttled = 0;
let throttleLineAt = 0;

/** Shares the newest of them when its time has come; each batch also keeps the rest of the rally alive. */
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
