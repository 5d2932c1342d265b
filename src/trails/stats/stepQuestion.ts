/*
 * Picks the texts and the action of the prompt shown below a trail without steps. It maps the
 * permission state to null or to one of three questions, and the caller runs openSettings, or its
 * own permission request where that is null.
 */
import type { TextKey } from "@/i18n";
import { openAppSettings } from "@/platform/links";
import { openPlayServicesSettings } from "@/sensors/steps";
import type { StepPermissionState } from "@/sensors/useStepPermission";

interface StepQuestion {
  message: TextKey;
  button: TextKey;
  /** Null if the app can request the permission itself. */
  openSettings: (() => Promise<void>) | null;
}

/**
 * A failure to open the settings ends in a warning on the console; the caller gets no error from a
 * false answer.
 */
async function openOwnSettings(): Promise<void> {
  if (!(await openAppSettings())) console.warn("[steps] openSettings failed");
}

/** What to ask the user if a missing permission prevents step counting; else null. */
export function stepQuestion(state: StepPermissionState): StepQuestion | null {
  const { available, permission, playServicesBlocked } = state;
  if (!available || !permission) return null;
  // Checked before the app's own permission, because a refusal by Play services matters even when
  // that one is granted.
  if (playServicesBlocked) {
    return {
      message: "trail.steps.playServicesBlocked",
      button: "common.openSettings",
      openSettings: openPlayServicesSettings,
    };
  }
  if (permission.granted) return null;
  return permission.canAskAgain
    ? { message: "trail.steps.message", button: "trail.steps.allow", openSettings: null }
    : {
        message: "trail.steps.blockedAndroid",
        button: "common.openSettings",
        openSettings: openOwnSettings,
      };
}
