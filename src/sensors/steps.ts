import {
  readPedometerPermission,
  requestPedometerPermission,
  type StepPermission,
  stepRecording,
} from "@/platform/steps";
import { useAppStore } from "@/store/appStore";
import { stepHistoryStart } from "./stepPlan";

export type { StepPermission } from "@/platform/steps";

const permissionListeners = new Set<() => void>();
let availability: Promise<boolean> | null = null;
/** Play services have confirmed the subscription in this process. */
let isSubscribed = false;
/** Play services refused to record although `playServicesCanRecord` returned true. */
let haveRefused = false;
export const havePlayServicesRefused = () => haveRefused;

function notifyPermissionListeners(): void {
  for (const listener of permissionListeners) listener();
}

/** Checked once per process. */
export const isStepCountingAvailable = (): Promise<boolean> =>
  (availability ??= stepRecording?.isAvailable().catch(() => false) ?? Promise.resolve(false));

export const getStepPermission = (): Promise<StepPermission> => readPedometerPermission();

export async function requestStepPermission(): Promise<StepPermission> {
  const permission = await requestPedometerPermission();
  if (permission.granted) await ensureStepRecording();
  notifyPermissionListeners();
  return permission;
}

/** The listener is also called when Play services refuse to record. Returns the unsubscribe function. */
export function onStepPermissionChange(listener: () => void): () => void {
  permissionListeners.add(listener);
  return () => permissionListeners.delete(listener);
}

/** Whether Play services lack the permission to count steps, which is separate from the app's. */
export function isPlayServicesBlocked(): boolean {
  if (!stepRecording) return false;
  if (haveRefused) return true;
  try {
    return !stepRecording.playServicesCanRecord();
  } catch {
    return false;
  }
}

export async function openPlayServicesSettings(): Promise<void> {
  if (!stepRecording) return;
  haveRefused = false;
  if (await stepRecording.openPlayServicesSettings()) return;
  console.warn("[steps] couldn't open Play services settings");
}

/**
 * Subscribes to step recording. Steps are available for trails that start afterwards. Repeated once per
 * process, since a new phone gets the stored state of the old one, but not its subscription.
 */
export async function ensureStepRecording(): Promise<void> {
  const { stepRecordingSince, setStepRecordingSince } = useAppStore.getState();
  const isDone = isSubscribed && stepRecordingSince !== null;
  if (!stepRecording || isDone || isPlayServicesBlocked()) return;
  try {
    await stepRecording.subscribe();
    isSubscribed = true;
    if (stepRecordingSince === null) setStepRecordingSince(Date.now());
  } catch (error) {
    if ((error as { code?: unknown } | null)?.code === "E_PLAY_SERVICES_PERMISSION") {
      haveRefused = true;
      notifyPermissionListeners();
    } else {
      console.warn("[steps] subscribe failed:", error);
    }
  }
}

/** Call it when the permission is gone, so that the next grant subscribes again. */
export function forgetStepRecording(): void {
  const { stepRecordingSince, setStepRecordingSince } = useAppStore.getState();
  if (stepRecordingSince !== null) setStepRecordingSince(null);
}

export const currentStepHistoryStart = (now = Date.now()): number | null =>
  stepHistoryStart(useAppStore.getState().stepRecordingSince, now);

/** Null if the steps can't be read. */
export async function stepsBetween(fromMs: number, toMs: number): Promise<number | null> {
  if (!stepRecording) return null;
  try {
    return await stepRecording.readSteps(fromMs, toMs);
  } catch (error) {
    console.warn("[steps] read failed:", error);
    return null;
  }
}
