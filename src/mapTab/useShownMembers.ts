import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { isWithinRange, RALLY_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { usePinRangeM } from "@/pins/filter/usePinRangeM";
import { useRallyDialMembers } from "@/rally/members/useRallyDialMembers";
import { useAppStore } from "@/store/appStore";

/** Rally members after group filter and range. */
export function useShownMembers(user: LatLng | null, isWatched: boolean) {
  const isShown = useAppStore((state) => !state.hiddenCompassGroupIds.includes(RALLY_COMPASS_KEY));
  const members = useRallyDialMembers({ enabled: isWatched && isShown });
  const rangeM = usePinRangeM();
  // Keeps the list identical until a member enters or leaves the range.
  const inRange = members
    .filter((member) => isWithinRange(user, member, rangeM))
    .map(({ uid }) => uid)
    .join();
  return useMemo(() => {
    const uids = new Set(inRange.split(","));
    return members.filter(({ uid }) => uids.has(uid));
  }, [members, inRange]);
}
