import type { TrailPoint } from "@/geo/types";
import type { Trail } from "@/store/types";

/** Play services keep steps for ten days. */
export const ANDROID_STEP_HISTORY_MS = 10 * 24 * 60 * 60 * 1000;
/** Play services may add steps up to this long after the end of a walk. */
export const STEPS_SETTLE_MS = 5 * 60 * 1000;

export interface StepReadPlan {
  /** Pin ids of trails to read now. */
  read: string[];
  /** Pin ids of trails that started before the available history. */
  expire: string[];
  /** Time at which the next trail has to be read again. */
  nextSettleAt: number | null;
}

export const stepHistoryStart = (recordingSince: number | null, now: number): number | null =>
  recordingSince === null ? null : Math.max(recordingSince, now - ANDROID_STEP_HISTORY_MS);

export const isStepCountable = (trail: Trail, historyStart: number | null): boolean =>
  trail.stepsPending === true && historyStart !== null && trail.startedAt >= historyStart;

export const isStepReadSettled = (trail: Trail, now: number): boolean =>
  now >= trail.endedAt + STEPS_SETTLE_MS;

/** `readEarly` holds the points of trails that were read before their count was final. */
export function planStepReads(
  trails: Readonly<Record<string, Trail>>,
  historyStart: number | null,
  now: number,
  readEarly: Pick<WeakSet<TrailPoint[]>, "has">,
): StepReadPlan {
  const plan: StepReadPlan = { read: [], expire: [], nextSettleAt: null };
  if (historyStart === null) return plan;
  for (const [pinId, trail] of Object.entries(trails)) {
    if (!trail.stepsPending) continue;
    if (!isStepCountable(trail, historyStart)) {
      plan.expire.push(pinId);
    } else if (isStepReadSettled(trail, now) || !readEarly.has(trail.points)) {
      plan.read.push(pinId);
    } else {
      const settleAt = trail.endedAt + STEPS_SETTLE_MS;
      plan.nextSettleAt = Math.min(plan.nextSettleAt ?? settleAt, settleAt);
    }
  }
  return plan;
}
