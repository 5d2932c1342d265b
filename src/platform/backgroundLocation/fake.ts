import type { LocationFix } from "@/platform/location/types";
import type { BackgroundLocation, BackgroundUpdates, FixHandler } from "./types";

export type * from "./types";

export const ENDS_WITH_PAGE = false;

/** For tests: state of the simulated phone. The next starts fail with `startFailures`. */
export const phone = {
  running: new Map<string, BackgroundUpdates>(),
  /** Every start and stop, in order. */
  calls: [] as (string | BackgroundUpdates)[],
  startFailures: [] as Error[],
  isInForeground: null as boolean | null,
  tasks: new Map<string, { onFixes: FixHandler; onFailed: (error: Error) => void }>(),
  deliver: (task: string, fixes: LocationFix[]) => phone.tasks.get(task)!.onFixes(fixes),
};

export const defineLocationTask: BackgroundLocation["defineLocationTask"] = (
  task,
  onFixes,
  onFailed,
) => {
  phone.tasks.set(task, { onFixes, onFailed });
};
export const isLocationTaskRunning: BackgroundLocation["isLocationTaskRunning"] = async (task) =>
  phone.running.has(task);
export const startLocationTask: BackgroundLocation["startLocationTask"] = async (task, updates) => {
  phone.calls.push(updates);
  const failure = phone.startFailures.shift();
  if (failure) throw failure;
  phone.running.set(task, updates);
};
export const stopLocationTask: BackgroundLocation["stopLocationTask"] = async (task) => {
  phone.calls.push(`stop ${task}`);
  phone.running.delete(task);
};
export const isLocationServiceForeground: BackgroundLocation["isLocationServiceForeground"] = () =>
  phone.isInForeground;
