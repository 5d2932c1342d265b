/*
 * Keeps track of which settings overlay is open, in a small store outside React. Code anywhere can
 * open one through the exported functions, but it appears only while `SettingsOverlays` is
 * mounted.
 */
import { create } from "zustand";
import { CalibrationOverlay } from "@/compass/calibration/CalibrationOverlay";
import { MagnetNoticeDialog } from "@/navigate/magnet/MagnetNoticeDialog";

/**
 * One field for both overlays, so opening one closes the other.
 */
const useOverlay = create<{ shown: "calibration" | "magnets" | null }>(() => ({ shown: null }));

export const openCalibration = () => useOverlay.setState({ shown: "calibration" });
export const openMagnetNotice = () => useOverlay.setState({ shown: "magnets" });
const close = () => useOverlay.setState({ shown: null });

/** Overlays that are opened by rows of the settings. */
export function SettingsOverlays() {
  const shown = useOverlay((state) => state.shown);
  return (
    <>
      <CalibrationOverlay visible={shown === "calibration"} onDismiss={close} />
      <MagnetNoticeDialog visible={shown === "magnets"} onDismiss={close} requireRead={false} />
    </>
  );
}
