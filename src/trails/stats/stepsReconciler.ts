/*
 * Fills in the step counts of saved trails in passes. A pass checks the sensor and the permission,
 * makes sure the phone is recording, then writes what the plan calls for into the store. Passes
 * start after hydration, on a permission change, on a return to the foreground, on a change of the
 * trails, and from a timer set for the moment when an early count becomes final.
 */
import type { TrailPoint } from "@/geo/types";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { isStepReadSettled, planStepReads } from "@/sensors/stepPlan";
import {
  currentStepHistoryStart,
  ensureStepRecording,
  forgetStepRecording,
  getStepPermission,
  isStepCountingAvailable,
  onStepPermissionChange,
  stepsBetween,
} from "@/sensors/steps";
import { onceHydrated, useAppStore } from "@/store/appStore";

/**
 * Reads the steps of saved trails from the phone's step history. Returns a function that stops it.
 */
export function startTrailStepsReconciler(): () => void {
  let stopped = false;
  let settleTimer: ReturnType<typeof setTimeout> | undefined;
  /** Points of trails that were read before their count was final. */
  const readEarly = new WeakSet<TrailPoint[]>();

  // Takes the trails and the clock afresh on each call, so the plan fits the store as it is at
  // that moment.
  const plan = () => {
    const now = Date.now();
    const { trails } = useAppStore.getState();
    return { trails, ...planStepReads(trails, currentStepHistoryStart(now), now, readEarly) };
  };

  const drain = serialPasses(async () => {
    if (stopped || !(await isStepCountingAvailable())) return;
    if (!(await getStepPermission()).granted) return forgetStepRecording();
    await ensureStepRecording();

    const { setTrailSteps } = useAppStore.getState();
    const { trails, expire, read } = plan();
    // Null with the settled flag closes a trail whose steps can no longer be had, so that it stops
    // being pending.
    for (const pinId of expire) setTrailSteps(pinId, trails[pinId]!.points, null, true);
    for (const pinId of read) {
      // The reconciler may have been stopped while the previous read was awaited.
      if (stopped) return;
      const trail = trails[pinId]!;
      const steps = await stepsBetween(trail.startedAt, trail.endedAt);
      // Without an answer the pass ends and writes nothing; this trail and those after it wait for
      // the next trigger.
      if (steps === null) return;
      const isSettled = isStepReadSettled(trail, Date.now());
      // Marked before the store is written, because that write changes the trails and so asks for
      // another pass.
      if (!isSettled) readEarly.add(trail.points);
      setTrailSteps(pinId, trail.points, steps, isSettled);
    }

    // Planned again, since the writes above have changed the trails and time has passed.
    const { nextSettleAt } = plan();
    clearTimeout(settleTimer);
    if (nextSettleAt === null || stopped) return;
    // A moment already gone by gives a delay of 0: due 2 seconds ago, the difference is -2000.
    settleTimer = setTimeout(() => void drain(), Math.max(0, nextSettleAt - Date.now()));
  });

  // Until the stored state has loaded, the app seems never to have subscribed to steps.
  const stopFollowing = onceHydrated(() => {
    const stops = [
      onStepPermissionChange(() => void drain()),
      onAppStateChange((state) => {
        if (state === "active") void drain();
      }),
      useAppStore.subscribe(
        (state) => state.trails,
        () => void drain(),
      ),
    ];
    void drain();
    return () => {
      for (const stop of stops) stop();
    };
  });
  return () => {
    // Set first, so a pass still under way starts no further read and sets no new timer.
    stopped = true;
    stopFollowing();
    clearTimeout(settleTimer);
  };
}
