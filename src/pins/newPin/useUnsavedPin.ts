import { useEffect, useEffectEvent } from "react";
import { type AppState, onAppStateChange } from "@/platform/appState";
import { takePhoto } from "@/platform/camera";
import type { PhotoOutcome } from "@/platform/camera/types";
import { withWindowLock } from "@/platform/windowLock";
import { useAppStore } from "@/store/appStore";
import { FORM_LOCK, keepUnsavedPin, type UnsavedForm } from "./unsavedPin";

/** Whether a form waits for a photo from the camera. Shared by all forms, since two can be open at once. */
let awaitsPhoto = false;

/**
 * Stores a changed form while the app is in the background. Pass null while the form is unchanged or
 * closing. Returns a function that opens the camera and stores the given form meanwhile.
 */
export function useUnsavedPin(changed: UnsavedForm | null) {
  const isChanged = changed !== null;
  const follow = useEffectEvent((appState: AppState) => {
    // The copy from before the camera opened stays until the photo has loaded: it has the measured position, and
    // loading a large photo can end the process.
    if (awaitsPhoto) return;
    if (appState === "active") useAppStore.getState().setUnsavedPin(null);
    else if (changed) void keepUnsavedPin(changed);
  });
  // `takePhoto` never returns if the system closes the window while the camera is open.
  useEffect(() => () => void (awaitsPhoto = false), []);
  useEffect(() => {
    if (!isChanged) return;
    let close = () => {};
    const closed = new Promise<void>((resolve) => (close = resolve));
    void withWindowLock(FORM_LOCK, () => closed);
    const stop = onAppStateChange((next) => follow(next));
    return () => {
      close();
      stop();
    };
  }, [isChanged]);

  return async (read: () => UnsavedForm | Promise<UnsavedForm>): Promise<PhotoOutcome> => {
    const outcome = await takePhoto(async () => {
      awaitsPhoto = true;
      await keepUnsavedPin(await read());
    });
    awaitsPhoto = false;
    useAppStore.getState().setUnsavedPin(null);
    return outcome;
  };
}
