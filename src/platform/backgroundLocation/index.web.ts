import { watchPosition } from "@/platform/location";
import type { BackgroundLocation, FixHandler } from "./types";

export type * from "./types";

export const ENDS_WITH_PAGE = true;

interface Task {
  onFixes: FixHandler;
  onFailed: (error: Error) => void;
  stop?: (() => void) | undefined;
}

const tasks = new Map<string, Task>();

export const defineLocationTask: BackgroundLocation["defineLocationTask"] = (
  name,
  onFixes,
  onFailed,
) => {
  tasks.set(name, { onFixes, onFailed });
};

export const isLocationTaskRunning: BackgroundLocation["isLocationTaskRunning"] = async (name) =>
  Boolean(tasks.get(name)?.stop);

/** Browsers have no background location: the task is a position watch that ends with the page. */
export const startLocationTask: BackgroundLocation["startLocationTask"] = async (name, updates) => {
  const task = tasks.get(name);
  if (!task) throw new Error(`Nobody takes the positions of ${name}`);
  task.stop?.();
  task.stop = watchPosition(
    {
      accuracy: updates.accuracy,
      distanceIntervalM: updates.distanceIntervalM,
      timeIntervalMs: updates.timeIntervalMs ?? 0,
    },
    {
      onFix: (fix) => void task.onFixes([fix]),
      onFailed(error) {
        task.stop = undefined;
        task.onFailed(error);
      },
    },
  );
};

export const stopLocationTask: BackgroundLocation["stopLocationTask"] = async (name) => {
  const task = tasks.get(name);
  task?.stop?.();
  if (task) task.stop = undefined;
};

export const isLocationServiceForeground: BackgroundLocation["isLocationServiceForeground"] = () =>
  null;
