import { useEffect, useRef, useState } from "react";
import {
  askForNotifications,
  declineNotifications,
  getNotificationPermissionState,
} from "@/location/background/notificationPermission";
import { openLocationSettings } from "@/location/openLocationSettings";
import { probeLocationPermission } from "@/location/probeLocationPermission";
import { onAppStateChange } from "@/platform/appState";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { readPermission } from "@/platform/location";
import { type BatteryProblem, fixBatteryRestriction } from "@/platform/power";
import { useAppStore } from "@/store/appStore";
import type { LocationUnavailableReason, Pin } from "@/store/types";
import { findBatteryProblem, ignoreBatteryProblem } from "./batteryProblem";
import { chooseTrailStart, findStandpoint, startRecording, type TrailStart } from "./trailStart";

/** A dialog before a recording starts. */
type RecordQuestion =
  | { kind: "notifications" | "endsWithPage" }
  | { kind: "battery"; problem: BatteryProblem }
  | { kind: "noLocation"; reason: LocationUnavailableReason }
  | Exclude<TrailStart, { kind: "newPin" }>;

/** After a longer time in the settings, the recording doesn't start by itself. */
const MAX_IN_SETTINGS_MS = 5 * 60_000;

/** Waits while the permission is unknown: the user is being asked, or has just returned from the settings. */
async function locationAnswered(): Promise<void> {
  const isOpen = () => useAppStore.getState().locationPermissionStatus === "unknown";
  if (!isOpen()) return;
  await new Promise<void>((resolve) => {
    const stop = useAppStore.subscribe(() => {
      if (isOpen()) return;
      stop();
      resolve();
    });
  });
}

async function mayUseLocation(): Promise<boolean> {
  try {
    return (await readPermission()).status === "granted";
  } catch (error) {
    console.warn("[trail] location permission check failed:", error);
    return false;
  }
}

/** Handles presses on the record button, with the dialogs before a recording starts. */
export function useRecordFlow() {
  const [question, setQuestion] = useState<RecordQuestion | null>(null);
  const close = () => setQuestion(null);
  /** Time at which the app last came to the foreground. */
  const openedAt = useRef(0);
  useEffect(() => {
    openedAt.current = Date.now();
    return onAppStateChange((appState) => {
      if (appState === "active") openedAt.current = Date.now();
    });
  }, []);

  /** Starts the recording at the pin that the user has chosen in a dialog; null for a new pin. */
  function start(pin: Pin | null): void {
    close();
    startRecording(pin, openedAt.current);
  }

  function chooseStart(): void {
    close();
    const { recordingTrailPinId, pins, trails, trailStartThresholdM } = useAppStore.getState();
    if (recordingTrailPinId !== null) return;
    const here = findStandpoint();
    const place = here && chooseTrailStart(here, pins, trails, trailStartThresholdM, Date.now());
    if (!place || place.kind === "newPin") startRecording(null);
    else setQuestion(place);
  }

  async function press(): Promise<void> {
    const { recordingTrailPinId, stopTrailRecording } = useAppStore.getState();
    if (recordingTrailPinId !== null) return stopTrailRecording();
    const problem = findBatteryProblem();
    if (problem) return setQuestion({ kind: "battery", problem });
    await locationAnswered();
    if (!useAppStore.getState().sharedUserLocation) {
      // The store is out of date just after the user has changed the settings.
      const { kind } = await probeLocationPermission({ allowRequest: false });
      if (kind !== "granted" && kind !== "cancelled") {
        return setQuestion({ kind: "noLocation", reason: kind });
      }
    }
    if (!(await mayUseLocation())) return setQuestion({ kind: "noLocation", reason: "denied" });
    if (ENDS_WITH_PAGE && !useAppStore.getState().hasSeenPageRecordingNote) {
      return setQuestion({ kind: "endsWithPage" });
    }
    if ((await getNotificationPermissionState()) === "denied") {
      return setQuestion({ kind: "notifications" });
    }
    chooseStart();
  }

  async function proceed(): Promise<void> {
    // If a recording has started meanwhile, `press` would stop it.
    if (useAppStore.getState().recordingTrailPinId === null) await press();
    else close();
  }

  /** Returns a promise so that the button works again if the other problem is asked about next. */
  function recordDespiteBattery(problem: BatteryProblem): Promise<void> {
    if (problem === "optimized") useAppStore.getState().setHasLostRecording(false);
    else ignoreBatteryProblem(problem);
    close();
    return proceed();
  }

  /** Opens a page of the settings, and starts the recording when the user comes back. */
  async function openSettings(open: () => Promise<boolean>): Promise<void> {
    close();
    const leftAt = Date.now();
    const stop = onAppStateChange((appState) => {
      if (appState !== "active") return;
      stop();
      // `press` waits until the permission watch has checked again. If the location was off before, the system may
      // ask the user only now.
      const { locationPermissionStatus, setLocationPermissionStatus } = useAppStore.getState();
      if (locationPermissionStatus === "denied") setLocationPermissionStatus("unknown");
      if (Date.now() - leftAt <= MAX_IN_SETTINGS_MS) void proceed();
    });
    if (!(await open())) stop();
  }

  function fixBattery(problem: BatteryProblem): Promise<void> {
    if (problem === "optimized") useAppStore.getState().setHasLostRecording(false);
    return openSettings(() => fixBatteryRestriction(problem));
  }

  async function allowNotifications(): Promise<void> {
    await askForNotifications();
    chooseStart();
  }

  function recordWithoutNotifications(): void {
    declineNotifications();
    chooseStart();
  }

  function confirmPageNote(): void {
    useAppStore.getState().setHasSeenPageRecordingNote(true);
    chooseStart();
  }

  return {
    question,
    close,
    start,
    press,
    recordDespiteBattery,
    fixBattery,
    allowLocation: () => openSettings(openLocationSettings),
    allowNotifications,
    recordWithoutNotifications,
    confirmPageNote,
  };
}
