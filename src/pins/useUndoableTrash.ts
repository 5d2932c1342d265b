import { useState } from "react";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import type { UndoEntry } from "./UndoSnackbar";

/** Moves pins to the trash, with an undo for the latest one. */
export function useUndoableTrash() {
  const t = useT();
  const [entry, setEntry] = useState<UndoEntry | null>(null);
  return {
    entry,
    trash(pin: Pick<Pin, "id" | "name">) {
      const { pins, recordingTrailPinId, deletePin } = useAppStore.getState();
      const index = pins.findIndex(({ id }) => id === pin.id);
      // Deleting the pin would lose the trail being recorded.
      if (pin.id === recordingTrailPinId || index < 0) return;
      deletePin(pin.id);
      setEntry({
        key: Date.now(),
        pinId: pin.id,
        index,
        message: t("home.movedToTrash"),
        announcement: t("home.pinMovedToTrash", { name: pin.name }),
      });
    },
    undo() {
      if (entry) useAppStore.getState().restorePin(entry.pinId, entry.index);
      setEntry(null);
    },
    dismiss: () => setEntry(null),
  };
}
