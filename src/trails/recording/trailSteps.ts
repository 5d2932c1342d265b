import { countSteps, isStepCounterAvailable, readStepPermission } from "@/platform/steps";
import { onceHydrated, useAppStore } from "@/store/appStore";

/** The counter tells the last steps with a delay. */
const STEPS_SETTLE_MS = 5000;
/** A recording that began earlier was begun by another process: the count would lack steps. */
const SAME_START_MS = 2000;

interface Count {
  steps: number | null;
  stop: () => void;
}

function countFrom(startedAt: number): Count {
  const count: Count = { steps: null, stop: () => {} };
  let stopped = false;
  let stopCounter = () => {};
  count.stop = () => {
    stopped = true;
    stopCounter();
  };
  if (Date.now() - startedAt > SAME_START_MS) return count;
  void (async () => {
    const canCount = (await isStepCounterAvailable()) && (await readStepPermission()).granted;
    if (stopped || !canCount) return;
    count.steps = 0;
    stopCounter = countSteps((steps) => (count.steps = steps));
  })();
  return count;
}

/** Of the recording in progress. */
let count: Count | null = null;

/** The steps so far; null while nobody counts them. */
export const countedSteps = (): number | null => count?.steps ?? null;

/** Ends the wait for a trail's steps, with the count if there is one. */
function settle(pinId: string, steps: number | null): void {
  const { trails, setTrailSteps } = useAppStore.getState();
  const trail = trails[pinId];
  if (trail?.stepsPending) setTrailSteps(pinId, trail.points, steps, true);
}

/** Counts the steps of each recording, for as long as the app lives. */
export function startTrailSteps(): () => void {
  let settling: ReturnType<typeof setTimeout> | undefined;

  function begin(): void {
    const { recordingTrailPinId, recordingStartedAt } = useAppStore.getState();
    if (recordingTrailPinId !== null) count = countFrom(recordingStartedAt ?? 0);
  }

  function end(pinId: string): void {
    const ended = count;
    count = null;
    settling = setTimeout(() => {
      ended?.stop();
      settle(pinId, ended?.steps ?? null);
    }, STEPS_SETTLE_MS);
  }

  let stopStore = () => {};
  const cancelStart = onceHydrated(() => {
    // Nobody counts for trails that an earlier process has left waiting.
    for (const pinId of Object.keys(useAppStore.getState().trails)) settle(pinId, null);
    begin();
    stopStore = useAppStore.subscribe((state, before) => {
      const isSame =
        state.recordingTrailPinId === before.recordingTrailPinId &&
        state.recordingStartedAt === before.recordingStartedAt;
      if (isSame) return;
      if (before.recordingTrailPinId !== null) end(before.recordingTrailPinId);
      begin();
    });
  });
  return () => {
    cancelStart();
    stopStore();
    clearTimeout(settling);
    count?.stop();
    count = null;
  };
}
