/*
 * Leads from a press to a running recording through a fixed series of checks, any of which can
 * stop at a question. The question is kept in state, and the caller's dialogs answer it through
 * the returned functions, which resume at chooseStart or start. Store values are read with
 * getState at the time of each step, so the hook subscribes to nothing.
 */
import { useState } from "react";
import { i18n } from "@/i18n";
import { ENDS_WITH_PAGE } from "@/platform/backgroundLocation";
import { readPermission } from "@/platform/location";
import { areNotificationsAllowed, requestNotifications } from "@/platform/notifications";
import { useAppStore } from "@/store/appStore";
import type { Pin, SharedUserLocation } from "@/store/types";
import { chooseTrailStart, type TrailStart } from "./trailStart";

/** What the user is asked, or told, before a recording begins. */
type RecordQuestion =
  | { kind: "denied" | "notifications" | "endsWithPage" }
  | Exclude<TrailStart, { kind: "newPin" }>;

/**
 * A failed check counts as no permission, so press shows the denied question instead of throwing.
 */
async function mayUseLocation(): Promise<boolean> {
  try {
    return (await readPermission()).status === "granted";
  } catch (error) {
    console.warn("[trail] location permission check failed:", error);
    return false;
  }
}

/**
 * The pin must exist before the recording, which refers to it by id. An unknown accuracy is left
 * out of the pin rather than stored as null.
 */
function recordFromNewPin({ latitude, longitude, accuracy }: SharedUserLocation): void {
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

/** From the press on "Record trail" to the recording, or from that on "Stop" to the saved trail. */
export function useRecordFlow(userLocation: SharedUserLocation | null) {
  const [question, setQuestion] = useState<RecordQuestion | null>(null);
  const close = () => setQuestion(null);

  // A null pin means a new one at the user's position; without a position either, the question
  // just closes.
  function start(pin: Pin | null): void {
    close();
    if (pin) useAppStore.getState().startTrailRecording(pin.id, false, userLocation ?? undefined);
    else if (userLocation) recordFromNewPin(userLocation);
  }

  // Closes first because it also runs as the answer to an open question. A newPin result starts at
  // once, which is why RecordQuestion excludes that kind.
  function chooseStart(): void {
    close();
    if (!userLocation) return;
    const { pins, trails, trailStartThresholdM } = useAppStore.getState();
    const place = chooseTrailStart(userLocation, pins, trails, trailStartThresholdM, Date.now());
    if (place.kind === "newPin") start(null);
    else setQuestion(place);
  }

  // Stopping comes before the position check, so a recording can be ended even when the position
  // is missing.
  async function press(): Promise<void> {
    const state = useAppStore.getState();
    if (state.recordingTrailPinId !== null) return state.stopTrailRecording();
    if (!userLocation) return;
    if (!(await mayUseLocation())) return setQuestion({ kind: "denied" });
    if (ENDS_WITH_PAGE && !state.hasSeenPageRecordingNote) {
      return setQuestion({ kind: "endsWithPage" });
    }
    if (!(await areNotificationsAllowed())) return setQuestion({ kind: "notifications" });
    chooseStart();
  }

  // Continues whether the request is granted, refused or fails: notifications are asked for but
  // not required.
  async function allowNotifications(): Promise<void> {
    await requestNotifications().catch(() => {});
    chooseStart();
  }

  function understandPage(): void {
    useAppStore.getState().setHasSeenPageRecordingNote(true);
    chooseStart();
  }

  return { question, close, start, chooseStart, press, allowNotifications, understandPage };
}
