/*
 * Joins the filter button and its sheet through one open state. The button counts as filtered as
 * soon as one key is hidden; the distance limit plays no part in that.
 */
import { useState } from "react";
import { useAppStore } from "@/store/appStore";
import { CompassGroupFilterButton } from "./CompassGroupFilterButton";
import { CompassGroupFilterSheet } from "./CompassGroupFilterSheet";

export function useHasPinFilter(): boolean {
  return useAppStore((state) => state.groups.length > 0 || state.activeRally !== null);
}

/** Button and sheet of the pin filter; hidden without groups and without a rally. */
export function PinFilterControl() {
  // All hooks run before the early return, as their order must not change between renders.
  const isOffered = useHasPinFilter();
  const filtered = useAppStore((state) => state.hiddenCompassGroupIds.length > 0);
  const [isOpen, setOpen] = useState(false);
  if (!isOffered) return null;
  return (
    <>
      <CompassGroupFilterButton filtered={filtered} onPress={() => setOpen(true)} />
      <CompassGroupFilterSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}
