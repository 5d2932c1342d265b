import { useEffect, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import {
  askForNotifications,
  declineNotifications,
  getNotificationPermissionState,
} from "@/location/background/notificationPermission";
import { whyNoLocation } from "@/location/locationErrors";
import { accuracyNowM, positionAgeMs } from "@/location/positionAge";
import { onAppStateChange } from "@/platform/appState";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { readPermission } from "@/platform/location";
import { type BatteryProblem, fixBatteryRestriction } from "@/platform/power";
import { useAppStore } from "@/store/appStore";
import type { LocationUnavailableReason, Pin } from "@/store/types";
import { findBatteryProblem, ignoreBatteryProblem } from "./batteryProblem";
import { addTrailPin, AWAITED_PIN_ID } from "./trailPin";
import { chooseTrailStart, type TrailStart } from "./trailStart";

/** A dialog before a recording starts. */
type RecordQuestion = (
  | { kind: "notifications" | "endsWithPage" }
  | { kind: "battery"; problem: BatteryProblem }
  | { kind: "noLocation"; reason: LocationUnavailableReason }
  | Exclude<TrailStart, { kind: "newPin" }>
) & {
  /** Time at which the app last went to the background while this dialog was open. */
  leftAt?: number;
};

/** After a longer time in the battery settings, the recording doesn't start by itself. */
const MAX_IN_SETTINGS_MS = 5 * 60_000;

/** A position from before a shorter absence still counts: nobody gets far on foot in this time. */
const SHORT_ABSENCE_MS = 60_000;

/** Waits for the answer if the browser is still asking whether the page may use the location. */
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

/**
 * The last position, with an accuracy that allows for its age. Null if the app has been
 * in the background since, for longer than `SHORT_ABSENCE_MS`.
 */
function findStandpoint(leftAt = Infinity): (LatLng & { accuracy: number | null }) | null {
  const { sharedUserLocation: known } = useAppStore.getState();
  const awayMs = Date.now() - leftAt;
  if (!known || (awayMs > SHORT_ABSENCE_MS && positionAgeMs(known) >= awayMs)) return null;
  return { ...known, accuracy: accuracyNowM(known) };
}

/** Handles presses on the record button, with the dialogs before a recording starts. */
export function useRecordFlow() {
  const [question, setQuestion] = useState<RecordQuestion | null>(null);
  const close = () => setQuestion(null);
  useEffect(
    () =>
      onAppStateChange((appState) => {
        if (appState !== "active") setQuestion((open) => open && { ...open, leftAt: Date.now() });
      }),
    [],
  );

  function start(pin: Pin | null): void {
    close();
    const { recordingTrailPinId, pins, trailStartThresholdM, startTrailRecording } =
      useAppStore.getState();
    // Another window may have started a recording meanwhile.
    if (recordingTrailPinId !== null) return;
    const here = findStandpoint(question?.leftAt);
    // While the question was open, the pin may have expired, or the user may have gone on.
    const isAtPin =
      pin !== null &&
      here !== null &&
      pins.some(({ id }) => id === pin.id) &&
      distanceBetween(here, pin) <= 2 * trailStartThresholdM;
    if (isAtPin) startTrailRecording(pin.id, false, here);
    else startTrailRecording(here ? addTrailPin(here) : AWAITED_PIN_ID, true);
  }

  function chooseStart(): void {
    close();
    const { recordingTrailPinId, pins, trails, trailStartThresholdM } = useAppStore.getState();
    if (recordingTrailPinId !== null) return;
    const here = findStandpoint();
    const place = here && chooseTrailStart(here, pins, trails, trailStartThresholdM, Date.now());
    if (!place || place.kind === "newPin") start(null);
    else setQuestion(place);
  }

  async function press(): Promise<void> {
    const { recordingTrailPinId, stopTrailRecording } = useAppStore.getState();
    if (recordingTrailPinId !== null) return stopTrailRecording();
    const problem = findBatteryProblem();
    if (problem) return setQuestion({ kind: "battery", problem });
    await locationAnswered();
    const state = useAppStore.getState();
    const reason = state.sharedUserLocation ? null : whyNoLocation(state);
    if (reason) return setQuestion({ kind: "noLocation", reason });
    if (!(await mayUseLocation())) return setQuestion({ kind: "noLocation", reason: "denied" });
    if (ENDS_WITH_PAGE && !state.hasSeenPageRecordingNote) {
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
    ignoreBatteryProblem(problem);
    close();
    return proceed();
  }

  /** Opens the battery settings, and starts the recording when the user comes back. */
  async function fixBattery(problem: BatteryProblem): Promise<void> {
    if (problem === "optimized") useAppStore.getState().setHasLostRecording(false);
    close();
    const leftAt = Date.now();
    const stop = onAppStateChange((appState) => {
      if (appState !== "active") return;
      stop();
      if (Date.now() - leftAt <= MAX_IN_SETTINGS_MS) void proceed();
    });
    if (!(await fixBatteryRestriction(problem))) stop();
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
    allowNotifications,
    recordWithoutNotifications,
    confirmPageNote,
  };
}
