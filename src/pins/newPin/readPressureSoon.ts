import { onAppStateChange } from "@/platform/appState";
import { readPressureOnce } from "@/sensors/barometer";
import type { Pin } from "@/store/types";

const PIN_PRESSURE_READ_TIMEOUT_MS = 500;

/**
 * Null if there is no reading in time or the app goes to the background: the save waits for this.
 */
function readPressureSoon(): Promise<number | null> {
  return new Promise((resolve) => {
    const settle = (pressureHpa: number | null) => {
      clearTimeout(timer);
      stopAppState();
      resolve(pressureHpa);
    };
    const timer = setTimeout(settle, PIN_PRESSURE_READ_TIMEOUT_MS, null);
    const stopAppState = onAppStateChange((state) => {
      if (state === "background") settle(null);
    });
    void readPressureOnce().then(settle);
  });
}

/**
 * The air pressure at a new pin; null for a pasted or seeded place, where the phone's own reading would
 * give a wrong altitude.
 */
export async function readPinPressure(
  fixedPosition: Pick<Pin, "pressureAtSave"> | null,
): Promise<number | null> {
  return fixedPosition ? (fixedPosition.pressureAtSave ?? null) : readPressureSoon();
}
