import { useState } from "react";
import { useAppStore } from "@/store/appStore";
import { MagnetNoticeDialog } from "./MagnetNoticeDialog";

/** Shows the notice about magnets on the first visit to the navigate screen. */
export function MagnetNotice() {
  const [isOpen, setOpen] = useState(() => {
    const { hasSeenMagnetNotice, devForceMagnetNotice } = useAppStore.getState();
    return !hasSeenMagnetNotice || devForceMagnetNotice;
  });
  return (
    <MagnetNoticeDialog
      visible={isOpen}
      onDismiss={() => {
        setOpen(false);
        useAppStore.getState().setHasSeenMagnetNotice(true);
      }}
    />
  );
}
