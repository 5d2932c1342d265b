import { useState } from "react";
import { useAppStore } from "@/store/appStore";
import { CompassGroupFilterButton } from "./CompassGroupFilterButton";
import { CompassGroupFilterSheet } from "./CompassGroupFilterSheet";

/** Chooses the pins around the user, wherever there are groups to choose from. */
export function PinFilterControl() {
  const hasGroups = useAppStore((state) => state.groups.length > 0);
  const filtered = useAppStore((state) => state.hiddenCompassGroupIds.length > 0);
  const [isOpen, setOpen] = useState(false);
  if (!hasGroups) return null;
  return (
    <>
      <CompassGroupFilterButton filtered={filtered} onPress={() => setOpen(true)} />
      <CompassGroupFilterSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}
