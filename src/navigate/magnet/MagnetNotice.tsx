import { useState } from "react";
import { useAppStore } from "@/store/appStore";
import { MagnetNoticeDialog } from "./MagnetNoticeDialog";

/** Shown on somebody's first way by the arrow. */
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
