import { useEffect, useEffectEvent, useRef, useState } from "react";
import { inTime } from "@/lib/inTime";
import { type AppState, onAppStateChange } from "@/platform/appState";
import { takePhoto } from "@/platform/camera";
import type { PhotoOutcome } from "@/platform/camera/types";
import { withWindowLock } from "@/platform/windowLock";
import { useAppStore } from "@/store/appStore";
import type { UnsavedPin } from "@/store/types";
import { FORM_LOCK, keepUnsavedPin, type UnsavedForm } from "./unsavedPin";

/** Large photos take seconds to load. Some browsers never report that the user has taken none. */
const PHOTO_TIMEOUT_MS = 8000;

/** The photo that a form waits for. Shared by all forms, since two can be open at once. */
let awaited: Promise<PhotoOutcome> | null = null;

/**
 * Stores a changed form while the app is in the background. `changed` returns the form; pass null while it is
 * unchanged or closing. When the user returns to the app, `onReturn` gets the form as it was stored. `takePhoto`
 * opens the camera and stores the given form meanwhile.
 */
export function useUnsavedPin(
  changed: (() => UnsavedForm) | null,
  onReturn?: (stored: UnsavedPin) => void,
) {
  const isChanged = changed !== null;
  /** The photo that this form waits for. */
  const own = useRef<Promise<PhotoOutcome>>(null);
  /** This form as last stored. The store has room for one form, and all browser tabs share it. */
  const stored = useRef<UnsavedPin>(null);
  function keep(form: UnsavedForm): Promise<void> {
    const written = keepUnsavedPin(form);
    stored.current = useAppStore.getState().unsavedPin;
    return written;
  }
  const tellReturn = () => stored.current && onReturn?.(stored.current);
  const follow = useEffectEvent((appState: AppState) => {
    const { unsavedPin, setUnsavedPin } = useAppStore.getState();
    // The copy from before the camera opened stays until the photo has loaded: it has the measured position, and
    // loading a large photo can end the process. Only what was typed since is added.
    if (awaited) {
      if (appState === "active" || !own.current || !unsavedPin || !changed) return;
      const { name, form } = changed();
      setUnsavedPin({ ...unsavedPin, name, form });
    } else if (appState === "active") {
      tellReturn();
      setUnsavedPin(null);
    } else if (changed) void keep(changed());
  });
  // The system can close the window while the camera is open. The stored form then stays for the next window.
  useEffect(() => () => void (awaited = own.current = null), []);
  /** A photo has arrived, and the copy from before the camera opened is still there. */
  const hasCopy = useRef(false);
  useEffect(() => {
    if (!isChanged) {
      // The photo was the only change, and has been removed.
      if (hasCopy.current && !awaited) useAppStore.getState().setUnsavedPin(null);
      return;
    }
    let close = () => {};
    const closed = new Promise<void>((resolve) => (close = resolve));
    void withWindowLock(FORM_LOCK, () => closed);
    const stop = onAppStateChange((next) => follow(next));
    return () => {
      close();
      stop();
    };
  }, [isChanged]);

  const [isPhotoLoading, setPhotoLoading] = useState(false);
  return {
    async takePhoto(read: () => UnsavedForm | Promise<UnsavedForm>): Promise<PhotoOutcome> {
      let settle = (_: PhotoOutcome) => {};
      const photo = new Promise<PhotoOutcome>((resolve) => (settle = resolve));
      const outcome = await takePhoto(async () => {
        awaited = own.current = photo;
        await keep(await read());
      });
      settle(outcome);
      // The form has closed, or waits for another photo.
      if (own.current !== photo) return outcome;
      awaited = own.current = null;
      // The phone may have been locked for hours with its camera open.
      tellReturn();
      // After a photo was taken, the app may be in the background: the copy stays until the user returns, saves or
      // cancels.
      hasCopy.current = outcome.kind === "taken";
      if (!hasCopy.current) useAppStore.getState().setUnsavedPin(null);
      return outcome;
    },

    /** Waits for a photo that is still loading. Resolves with null if there is none in time. */
    async loadedPhoto(): Promise<string | null> {
      const photo = own.current;
      if (!photo) return null;
      setPhotoLoading(true);
      const outcome = await inTime(photo, PHOTO_TIMEOUT_MS).catch(() => null);
      setPhotoLoading(false);
      return outcome?.kind === "taken" ? outcome.uri : null;
    },

    /** True while saving waits for the photo. */
    isPhotoLoading,
  };
}
