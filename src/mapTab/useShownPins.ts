/*
 * Narrows the stored pins in two steps: first by group, then by expiry and distance, which are
 * checked on every render because clock and position change often.
 */
import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { isWithinRange, pinsOfShownGroups } from "@/pins/filter/pinFilter";
import { usePinRangeM } from "@/pins/filter/usePinRangeM";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { useMinuteClock } from "@/ui/useClock";

/** The pins that are not expired, hidden by the group filter or out of range. */
export function useShownPins(user: LatLng | null, isWatched: boolean): readonly Pin[] {
  const pins = useAppStore((state) => state.pins);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  const rangeM = usePinRangeM();
  const now = useMinuteClock(isWatched);

  const grouped = useMemo(
    () => pinsOfShownGroups(pins, groups, hiddenKeys),
    [pins, groups, hiddenKeys],
  );
  // A pin whose expiry equals `now` already counts as expired.
  const isHidden = (pin: Pin) =>
    (pin.expiresAt !== undefined && pin.expiresAt <= now) || !isWithinRange(user, pin, rangeM);
  // Strings compare by value, so the memo below returns the same array until a pin appears or
  // disappears. Ids must not contain commas.
  const hiddenIds = grouped
    .filter(isHidden)
    .map(({ id }) => id)
    .join();
  return useMemo(() => {
    if (hiddenIds === "") return grouped;
    const ids = new Set(hiddenIds.split(","));
    return grouped.filter(({ id }) => !ids.has(id));
  }, [grouped, hiddenIds]);
}
