import { rallyUid } from "@/account/credential";
import { SERVER_TIME } from "@/account/rest";
import type { LatLng } from "@/geo/types";
import { rlog, rwarn } from "@/location/log";
import { msSince } from "@/lib/msSince";
import { RALLY_ACCURACY_GATE_M, resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { coarseHoldMs, isCoarse } from "./accuracyGate";
import { batteryOfLastTime } from "./battery";
import type { PublishSource } from "./publishLog";
import { leaveIfOver } from "./rallyEnd";
import { getNewestPublishedFixAt, sendPosition } from "./sendPosition";

const REJECTIONS_EVERY_MS = 60_000;

interface Position extends LatLng {
  accuracy?: number | null | undefined;
}

/** What was sent last, whatever became of it. */
let last: (LatLng & { at: number; rallyId: string }) | null = null;
/** Null while this process has sent nothing to the active rally. */
export const getLastPublished = () =>
  last?.rallyId === useAppStore.getState().activeRally?.id ? last : null;
export const getLastRallyPublishAt = () => getLastPublished()?.at ?? 0;

/** Since when there have been none but coarse positions in a process that has sent none yet. */
let coarseSince = 0;
let rejectionAt = 0;
let wasNotReady = false;

/** A better position may follow soon: until then the others are better off with the last one. */
function isHeld(accuracyM: number | null | undefined): boolean {
  if (!isCoarse(accuracyM)) return false;
  coarseSince ||= Date.now();
  const { rallyUpdateMode, devRallyNormalIntervalMs } = useAppStore.getState();
  const { intervalMs } = resolveRallyProfile(rallyUpdateMode, devRallyNormalIntervalMs);
  const waitedMs = msSince(getLastPublished()?.at ?? coarseSince);
  const holdMs = coarseHoldMs(intervalMs, waitedMs);
  const radius = Math.round(accuracyM);
  if (holdMs === 0) {
    const waited = Math.round(waitedMs / 1000);
    rwarn(`[rally] publishing a COARSE fix — ${radius} m, nothing better in ${waited} s`);
    return false;
  }
  if (msSince(rejectionAt) >= REJECTIONS_EVERY_MS) {
    rejectionAt = Date.now();
    const left = Math.round(holdMs / 1000);
    rwarn(
      `[rally] fix rejected — accuracy ${radius} m (gate ${RALLY_ACCURACY_GATE_M} m); publishing anyway in ${left} s`,
    );
  }
  return true;
}

/**
 * Shares a position with the active rally. False when none was sent: it is too coarse, there is nobody
 * to send it to, or they have a newer one.
 */
export async function publishRallyPosition(
  { latitude: lat, longitude: lng, accuracy }: Position,
  fixedAt: number | undefined,
  source: PublishSource,
): Promise<boolean> {
  const uid = rallyUid();
  const { activeRally, rallyBoostUntil } = useAppStore.getState();
  if (uid === null || !activeRally) {
    if (!wasNotReady) {
      const state = { hasUid: uid !== null, rallyId: activeRally?.id };
      rwarn("[rally] publish skipped — not ready yet", state);
    }
    wasNotReady = true;
    return false;
  }
  wasNotReady = false;
  if (leaveIfOver()) return false;
  const at = Date.now();
  if ((fixedAt ?? at) < getNewestPublishedFixAt()) {
    rlog(`[rally] ${source} fix held back — the group has a newer one`);
    return false;
  }
  if (isHeld(accuracy)) return false;

  rejectionAt = 0;
  last = { at, latitude: lat, longitude: lng, rallyId: activeRally.id };
  const fix = { lat, lng, accuracy: accuracy ?? null, ...(fixedAt !== undefined && { fixedAt }) };
  await sendPosition({
    rallyId: activeRally.id,
    uid,
    entry: { at, ...fix, source, status: "pending", transport: "rest" },
    position: {
      ...fix,
      ...batteryOfLastTime(),
      updatedAt: SERVER_TIME,
      ...(rallyBoostUntil > at && { boostedUntil: rallyBoostUntil }),
    },
  });
  return true;
}
