/*
 * Works through the store's queue of pins without an altitude. A pass takes a batch, asks the
 * elevation service for one pin at a time, and falls back to the air pressure saved with a pin if
 * that fails. Passes start after hydration, when the queue grows, when the app becomes active, or
 * from a retry timer; `running` keeps them from overlapping.
 */
import { NoElevationError } from "@/location/elevation/ElevationLookupError";
import { getElevation, paced } from "@/location/elevation/lookup";
import { onAppStateChange } from "@/platform/appState";
import { pressureToAltitudeMsl } from "@/sensors/atmosphere";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { ElevationAnchor, Pin, PinAltitude } from "@/store/types";

/**
 * Thirty pins take two passes: 25, then 5 a minute later.
 */
const ALTITUDE_BATCH_SIZE = 25;
const ALTITUDE_RETRY_DELAY_MS = 60_000;
/** How long a sea-level pressure can be used, before and after it was measured. */
const ALTITUDE_ANCHOR_WINDOW_MS = 21_600_000;
const BAROMETER_ALTITUDE_ACCURACY_M = 10;

function barometricAltitude(pin: Pin, anchor: ElevationAnchor | null): PinAltitude | null {
  if (pin.pressureAtSave === undefined || !anchor) return null;
  // The window is six hours either way: a reference two hours from the pin's creation counts, one
  // exactly six hours away doesn't.
  if (Math.abs(anchor.capturedAt - pin.createdAt) >= ALTITUDE_ANCHOR_WINDOW_MS) return null;
  return {
    altitudeMsl: pressureToAltitudeMsl(pin.pressureAtSave, anchor.p0Hpa),
    altitudeAccuracy: BAROMETER_ALTITUDE_ACCURACY_M,
    altitudeSource: "barometer",
  };
}

/** Looks up missing pin altitudes, one after the other, until stopped. */
export function startAltitudeReconciler(): () => void {
  let stopped = false;
  let running = false;
  let retry: ReturnType<typeof setTimeout> | undefined;
  /** Pins at places without elevation data; they don't cause a retry. */
  const unanswered = new Set<string>();

  function settle(id: string, altitude: PinAltitude): void {
    const { applyPinAltitude, dequeuePendingAltitudePin } = useAppStore.getState();
    applyPinAltitude(id, altitude);
    dequeuePendingAltitudePin(id);
  }

  // Lets pins not yet tried come first in the next batch. Enqueuing makes the queue grow and
  // triggers `tryDrain`, which returns at once because a pass is running.
  function moveToEnd(id: string): void {
    unanswered.add(id);
    const { dequeuePendingAltitudePin, enqueuePendingAltitudePin } = useAppStore.getState();
    dequeuePendingAltitudePin(id);
    enqueuePendingAltitudePin(id);
  }

  /** Returns false if the service can't be reached, which ends the pass. */
  async function serve(pin: Pin): Promise<boolean> {
    try {
      const { altitudeMsl, accuracyMeters } = await paced(() =>
        getElevation(pin.latitude, pin.longitude),
      );
      // A lookup can finish after the stop; its result is then dropped.
      if (stopped) return false;
      settle(pin.id, {
        altitudeMsl,
        altitudeAccuracy: accuracyMeters,
        altitudeSource: "api",
      });
      return true;
    } catch (error) {
      if (stopped) return false;
      // Tried after both kinds of failure. When the service is unreachable, only this pin can get
      // a barometric altitude, since the pass ends here and the rest wait.
      const altitude = barometricAltitude(pin, useAppStore.getState().elevationAnchor);
      const answered = error instanceof NoElevationError;
      if (altitude) settle(pin.id, altitude);
      else if (answered) moveToEnd(pin.id);
      return answered;
    }
  }

  /** Returns true if the whole batch was processed. */
  async function drain(): Promise<boolean> {
    const batch = useAppStore.getState().pendingAltitudePinIds.slice(0, ALTITUDE_BATCH_SIZE);
    for (const id of batch) {
      // Read afresh for each id, because a pin may be deleted during the previous lookup.
      const pin = useAppStore.getState().pins.find((other) => other.id === id);
      if (!pin) {
        useAppStore.getState().dequeuePendingAltitudePin(id);
        continue;
      }
      if (!(await serve(pin))) return false;
    }
    return true;
  }

  async function tryDrain(): Promise<void> {
    if (stopped || running || useAppStore.getState().pendingAltitudePinIds.length === 0) return;
    running = true;
    let finished = false;
    try {
      finished = await drain();
    } finally {
      // Must be reset even if the pass throws, or no later pass could start.
      running = false;
    }
    // A retry needs a finished pass and a pin not known to lack data. After an unreachable
    // service, the next pass waits for a new pin or the app's return.
    const left = useAppStore.getState().pendingAltitudePinIds.some((id) => !unanswered.has(id));
    if (!finished || stopped || !left) return;
    clearTimeout(retry);
    retry = setTimeout(tryDrain, ALTITUDE_RETRY_DELAY_MS);
  }

  const cancelStart = onceHydrated(tryDrain);
  const stopStore = useAppStore.subscribe(
    (state) => state.pendingAltitudePinIds.length,
    (count, before) => {
      if (count > before) void tryDrain();
    },
  );
  const stopAppState = onAppStateChange((state) => {
    if (state === "active") void tryDrain();
  });
  return () => {
    // Set first, so a pass in progress ends after its current lookup and schedules nothing.
    stopped = true;
    clearTimeout(retry);
    cancelStart();
    stopStore();
    stopAppState();
  };
}
