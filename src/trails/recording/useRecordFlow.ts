import { useEffect, useEffectEvent, useState } from "react";
import type { LatLng } from "@/geo/types";
import { i18n } from "@/i18n";
import {
  askForNotifications,
  declineNotifications,
  getNotificationPermissionState,
} from "@/location/background/notificationPermission";
import { accuracyNowM } from "@/location/positionAge";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { readPermission } from "@/platform/location";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { type BatteryProblem, findBatteryProblem, ignoreBatteryProblem } from "./batteryProblem";
import {
  chooseTrailStart,
  type MissingPosition,
  missingPosition,
  type TrailStart,
} from "./trailStart";

/** A dialog before a recording starts. */
type RecordQuestion =
  | { kind: "notifications" | "endsWithPage" }
  | { kind: "battery"; problem: BatteryProblem }
  | MissingPosition
  | Exclude<TrailStart, { kind: "newPin" }>;

async function mayUseLocation(): Promise<boolean> {
  try {
    return (await readPermission()).status === "granted";
  } catch (error) {
    console.warn("[trail] location permission check failed:", error);
    return false;
  }
}

type Standpoint = LatLng & { accuracy: number | null };

/** The last position, with an accuracy that allows for its age. */
function findStandpoint(): Standpoint | null {
  const { sharedUserLocation: known } = useAppStore.getState();
  return known && { ...known, accuracy: accuracyNowM(known) };
}

function recordFromNewPin({ latitude, longitude, accuracy }: Standpoint): void {
  const { addPin, startTrailRecording } = useAppStore.getState();
  const id = addPin({
    name: i18n.t("trail.newTrailPin"),
    latitude,
    longitude,
    category: "route",
    photoUri: null,
    ...(accuracy === null ? {} : { accuracy }),
  });
  startTrailRecording(id, true);
}

/** Handles presses on the record button, with the dialogs before a recording starts. */
export function useRecordFlow() {
  const [question, setQuestion] = useState<RecordQuestion | null>(null);
  const close = () => setQuestion(null);

  function start(pin: Pin | null): void {
    close();
    const state = useAppStore.getState();
    // Another window may have started a recording meanwhile.
    if (state.recordingTrailPinId !== null) return;
    const here = findStandpoint();
    // The pin may have expired while the question was open, and the position may be too old by now.
    if (pin && state.pins.some(({ id }) => id === pin.id)) {
      state.startTrailRecording(pin.id, false, here ?? undefined);
    } else if (here) recordFromNewPin(here);
    else setQuestion(missingPosition(state));
  }

  function chooseStart(): void {
    close();
    const here = findStandpoint();
    const state = useAppStore.getState();
    if (!here) return setQuestion(missingPosition(state));
    const { pins, trails, trailStartThresholdM } = state;
    const place = chooseTrailStart(here, pins, trails, trailStartThresholdM, Date.now());
    if (place.kind === "newPin") start(null);
    else setQuestion(place);
  }

  async function press(): Promise<void> {
    const state = useAppStore.getState();
    if (state.recordingTrailPinId !== null) return state.stopTrailRecording();
    // Before the wait for a position: people put the phone away meanwhile.
    const problem = findBatteryProblem();
    if (problem) return setQuestion({ kind: "battery", problem });
    const missing = missingPosition(state);
    if (missing) return setQuestion(missing);
    if (!(await mayUseLocation())) return setQuestion({ kind: "noLocation", reason: "denied" });
    if (ENDS_WITH_PAGE && !state.hasSeenPageRecordingNote) {
      return setQuestion({ kind: "endsWithPage" });
    }
    if ((await getNotificationPermissionState()) !== "granted") {
      return setQuestion({ kind: "notifications" });
    }
    chooseStart();
  }

  async function proceed(): Promise<void> {
    // If a recording has started meanwhile, `press` would stop it.
    if (useAppStore.getState().recordingTrailPinId === null) await press();
    else close();
  }

  // Continues with the first position, or once it is clear why there is none.
  const resume = useEffectEvent(proceed);
  const isLocating = question?.kind === "locating";
  useEffect(() => {
    if (!isLocating) return;
    const stop = useAppStore.subscribe((state) => {
      if (missingPosition(state)?.kind === "locating") return;
      stop();
      void resume();
    });
    return stop;
  }, [isLocating]);

  /** Returns a promise so that the button works again if the other problem is asked about next. */
  function recordDespiteBattery(problem: BatteryProblem): Promise<void> {
    ignoreBatteryProblem(problem);
    close();
    return proceed();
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
    allowNotifications,
    recordWithoutNotifications,
    confirmPageNote,
  };
}
