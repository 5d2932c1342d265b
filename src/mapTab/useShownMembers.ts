import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { isWithinRange, RALLY_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { usePinRangeM } from "@/pins/filter/usePinRangeM";
import { useRallyDialMembers } from "@/rally/members/useRallyDialMembers";
import { useAppStore } from "@/store/appStore";

/** The others of the rally, as far as they belong on the map. */
export function useShownMembers(user: LatLng | null, isWatched: boolean) {
  const isShown = useAppStore((state) => !state.hiddenCompassGroupIds.includes(RALLY_COMPASS_KEY));
  const members = useRallyDialMembers({ enabled: isWatched && isShown });
  const rangeM = usePinRangeM();
  // The same list while the user walks, until somebody comes into range or leaves it.
  const inRange = members
    .filter((member) => isWithinRange(user, member, rangeM))
    .map(({ uid }) => uid)
    .join();
  return useMemo(() => {
    const uids = new Set(inRange.split(","));
    return members.filter(({ uid }) => uids.has(uid));
  }, [members, inRange]);
}
