/*
 * Gives a component the state of step counting and a way to ask for the permission. `probe`
 * collects the whole state; it runs on mount, after each permission notice and whenever the app
 * becomes active.
 */
import { useEffect, useState } from "react";
import { onAppStateChange } from "@/platform/appState";
import {
  getStepPermission,
  isPlayServicesBlocked,
  isStepCountingAvailable,
  onStepPermissionChange,
  requestStepPermission,
  type StepPermission,
} from "./steps";

export interface StepPermissionState {
  /** Null before the first check. */
  available: boolean | null;
  permission: StepPermission | null;
  /** The app has the permission, but Play services, which count the steps, do not. */
  playServicesBlocked: boolean;
}

async function probe(): Promise<StepPermissionState> {
  const available = await isStepCountingAvailable();
  // Without step counting the permission isn't even read and stays null, which also makes
  // `playServicesBlocked` false.
  const permission = available ? await getStepPermission() : null;
  const playServicesBlocked = permission?.granted === true && isPlayServicesBlocked();
  return { available, permission, playServicesBlocked };
}

export function useStepPermission() {
  const [state, setState] = useState<StepPermissionState>({
    available: null,
    permission: null,
    playServicesBlocked: false,
  });
  const [justGranted, setJustGranted] = useState(false);
  useEffect(() => {
    let isGone = false;
    const refresh = async () => {
      const next = await probe();
      // A probe may finish after the component has unmounted; its result is then dropped.
      if (!isGone) setState(next);
    };
    void refresh();
    const stopPermission = onStepPermissionChange(() => void refresh());
    // The permission may have been changed in the system settings.
    const stopAppState = onAppStateChange((appState) => {
      if (appState === "active") void refresh();
    });
    return () => {
      isGone = true;
      stopPermission();
      stopAppState();
    };
  }, []);

  async function request(): Promise<void> {
    const permission = await requestStepPermission();
    // The listener above has already started a probe by now. This shows the answer without waiting
    // for it and keeps the other fields.
    setState((before) => ({ ...before, permission }));
    // Stays true until the component unmounts, even if the permission is withdrawn later.
    if (permission.granted) setJustGranted(true);
  }
  return { ...state, justGranted, request };
}
