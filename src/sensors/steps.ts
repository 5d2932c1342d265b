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
/** Play services have refused to record, though they had seemed able to. */
let haveRefused = false;
export const havePlayServicesRefused = () => haveRefused;

function tellPermissionListeners(): void {
  for (const listener of permissionListeners) listener();
}

/** Asks the phone once per process. */
export const isStepCountingAvailable = (): Promise<boolean> =>
  (availability ??= stepRecording?.isAvailable().catch(() => false) ?? Promise.resolve(false));

export const getStepPermission = (): Promise<StepPermission> => readPedometerPermission();

export async function requestStepPermission(): Promise<StepPermission> {
  const permission = await requestPedometerPermission();
  if (permission.granted) await ensureStepRecording();
  tellPermissionListeners();
  return permission;
}

/** Also called when Play services refuse to record. Returns the function that ends this. */
export function onStepPermissionChange(listener: () => void): () => void {
  permissionListeners.add(listener);
  return () => permissionListeners.delete(listener);
}

/** Whether Play services lack their own permission to count steps. */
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

/** Subscribes to step recording, unless that was done: trails that begin from now on have steps. */
export async function ensureStepRecording(): Promise<void> {
  const { stepRecordingSince, setStepRecordingSince } = useAppStore.getState();
  if (!stepRecording || stepRecordingSince !== null || isPlayServicesBlocked()) return;
  try {
    await stepRecording.subscribe();
    setStepRecordingSince(Date.now());
  } catch (error) {
    if ((error as { code?: unknown } | null)?.code === "E_PLAY_SERVICES_PERMISSION") {
      haveRefused = true;
      tellPermissionListeners();
    } else {
      console.warn("[steps] subscribe failed:", error);
    }
  }
}

/** Without the permission nothing was recorded: a new grant has to subscribe again. */
export function forgetStepRecording(): void {
  const { stepRecordingSince, setStepRecordingSince } = useAppStore.getState();
  if (stepRecordingSince !== null) setStepRecordingSince(null);
}

export const currentStepHistoryStart = (now = Date.now()): number | null =>
  stepHistoryStart(useAppStore.getState().stepRecordingSince, now);

/** Null where no steps could be read. */
export async function stepsBetween(fromMs: number, toMs: number): Promise<number | null> {
  if (!stepRecording) return null;
  try {
    return await stepRecording.readSteps(fromMs, toMs);
  } catch (error) {
    console.warn("[steps] read failed:", error);
    return null;
  }
}
