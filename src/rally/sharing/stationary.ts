/*
 * Decides from successive fixes whether the phone stays in one place, and keeps the answer in the
 * app store, where the location request reads it to choose its accuracy. `updateStationary` passes
 * each position and the module's last state through the pure `nextStillness`, then stores the
 * result. A reset discards that state, so the next fix becomes the new anchor.
 */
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
  /** The phone is still while it stays near this position. */
  anchor: LatLng | null;
  /** 0 after a boost, until the phone moves. */
  stillSince: number;
  anchoredAt: number;
}

export const MOVING: Stillness = {
  isStationary: false,
  anchor: null,
  stillSince: 0,
  anchoredAt: 0,
};

interface Position extends LatLng {
  accuracy?: number | null | undefined;
}

/** The state after another fix; `why` describes a change for the log. */
export function nextStillness(
  before: Stillness,
  { latitude, longitude, accuracy }: Position,
  isBoosted: boolean,
  now: number,
): Stillness & { why?: string } {
  const { isStationary, anchor, stillSince, anchoredAt } = before;
  const here = { latitude, longitude };
  const moving = { isStationary: false, anchor: here, stillSince: now, anchoredAt: now };
  if (isBoosted) {
    const why = isStationary ? { why: "stationary → moving (boost requested)" } : {};
    // With 0 here `stillMs` stays 0, so a phone that lies still after a boost isn't stationary
    // again until a move sets a new start time.
    return { ...moving, stillSince: 0, ...why };
  }
  if (!anchor) return moving;
  const movedM = distanceBetween(anchor, here);
  // An inaccurate fix needs a longer distance to count as a move: at 80 m accuracy, 130 m from the
  // anchor is within the 160 m allowed.
  if (movedM > Math.max(RALLY_STATIONARY_MOVE_M, 2 * (accuracy ?? RALLY_STATIONARY_MOVE_M))) {
    if (!isStationary) return moving;
    return { ...moving, why: `stationary → moving — ${Math.round(movedM)} m from anchor` };
  }
  if (isStationary) {
    // Returning the old state keeps the old anchor, so slow drift adds up until it counts as a
    // move.
    if (now - anchoredAt < RALLY_STATIONARY_REANCHOR_MS) return before;
    const why = "stationary → re-anchoring with one accurate fix";
    // `stillSince` is kept, so the next fix near the anchor makes the phone stationary again at
    // once, without another full wait.
    return { ...before, isStationary: false, anchoredAt: now, why };
  }
  const stillMs = stillSince > 0 ? now - stillSince : 0;
  if (stillMs < RALLY_STATIONARY_AFTER_MS) return before;
  const why = `moving → stationary — still for ${Math.round(stillMs / 60_000)} min; dropping GPS, cadence unchanged`;
  return { isStationary: true, anchor: here, stillSince, anchoredAt: now, why };
}

let stillness = MOVING;

function store(isStationary: boolean): void {
  const { rallyStationary, setRallyStationary } = useAppStore.getState();
  // Spares the store a write for every fix that changes nothing.
  if (rallyStationary !== isStationary) setRallyStationary(isStationary);
}

/** Stores whether the phone is stationary, if the developer setting for it is on. This saves battery. */
export function updateStationary(position: Position): void {
  const { devRallyStationaryBackoff, rallyBoostUntil } = useAppStore.getState();
  if (!devRallyStationaryBackoff) return store(false);
  const now = Date.now();
  const { why, ...next } = nextStillness(stillness, position, rallyBoostUntil > now, now);
  if (why) rlog(`[rally] ${why}`);
  stillness = next;
  store(next.isStationary);
}

export function resetRallyStationary(): void {
  stillness = MOVING;
  store(false);
}
