import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { rlog } from "@/location/log";
import {
  RALLY_STATIONARY_AFTER_MS,
  RALLY_STATIONARY_MOVE_M,
  RALLY_STATIONARY_REANCHOR_MS,
} from "@/rules/rally";
import { useAppStore } from "@/store/appStore";

interface Stillness {
  isStationary: boolean;
  anchor: LatLng | null;
  /** 0 while the stillness clock is stopped. */
  stillSince: number;
  anchoredAt: number;
}

export const MOVING: Stillness = {
  isStationary: false,
  anchor: null,
  stillSince: 0,
  anchoredAt: 0,
};

interface Sighting extends LatLng {
  accuracy?: number | null | undefined;
}

/** The state after one more fix; `why` tells of a change for the log. */
export function nextStillness(
  before: Stillness,
  { latitude, longitude, accuracy }: Sighting,
  isBoosted: boolean,
  now: number,
): Stillness & { why?: string } {
  const { isStationary, anchor, stillSince, anchoredAt } = before;
  const here = { latitude, longitude };
  const moving = { isStationary: false, anchor: here, stillSince: now, anchoredAt: now };
  if (isBoosted) {
    const why = isStationary ? { why: "stationary → moving (boost requested)" } : {};
    return { ...moving, stillSince: 0, ...why };
  }
  if (!anchor) return moving;
  const awayM = distanceBetween(anchor, here);
  if (awayM > Math.max(RALLY_STATIONARY_MOVE_M, 2 * (accuracy ?? RALLY_STATIONARY_MOVE_M))) {
    if (!isStationary) return moving;
    return { ...moving, why: `stationary → moving — ${Math.round(awayM)} m from anchor` };
  }
  if (isStationary) {
    if (now - anchoredAt < RALLY_STATIONARY_REANCHOR_MS) return before;
    const why = "stationary → re-anchoring with one accurate fix";
    return { ...before, isStationary: false, anchoredAt: now, why };
  }
  const stillMs = stillSince > 0 ? now - stillSince : 0;
  if (stillMs < RALLY_STATIONARY_AFTER_MS) return before;
  const why = `moving → stationary — still for ${Math.round(stillMs / 60_000)} min; dropping GPS, cadence unchanged`;
  return { isStationary: true, anchor: here, stillSince, anchoredAt: now, why };
}

let stillness = MOVING;

function tell(isStationary: boolean): void {
  const { rallyStationary, setRallyStationary } = useAppStore.getState();
  if (rallyStationary !== isStationary) setRallyStationary(isStationary);
}

/** With the developer setting on, a phone that stands still asks for balanced accuracy only. */
export function updateStationary(sighting: Sighting): void {
  const { devRallyStationaryBackoff, rallyBoostUntil } = useAppStore.getState();
  if (!devRallyStationaryBackoff) return tell(false);
  const now = Date.now();
  const { why, ...next } = nextStillness(stillness, sighting, rallyBoostUntil > now, now);
  if (why) rlog(`[rally] ${why}`);
  stillness = next;
  tell(next.isStationary);
}

export function resetRallyStationary(): void {
  stillness = MOVING;
  tell(false);
}
