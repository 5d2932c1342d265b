import { i18n } from "@/i18n";
import { listed } from "@/i18n/listed";
import { announce } from "@/platform/screenReader";
import { onceHydrated, useAppStore } from "@/store/appStore";

/** Tells a screen reader when a recording begins or ends. Returns a function that stops it. */
export const announceRecording = () =>
  onceHydrated(() =>
    useAppStore.subscribe(
      // The id also changes while recording: it is a placeholder until the first position.
      (state) => state.recordingTrailPinId !== null,
      (isOn) => announce(listed([i18n.t("trail.record"), i18n.t(isOn ? "a11y.on" : "a11y.off")])),
    ),
  );
