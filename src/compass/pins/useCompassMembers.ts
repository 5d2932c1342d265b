/*
 * Turns the rally members into the same entries as pins, so that they can be placed on the compass
 * together with them. A member whose position counts as last known is drawn fainter.
 */
import { useMemo } from "react";
import { useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { useLastKnown } from "@/location/freshness/useLastKnown";
import { RALLY_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { useRallyDialMembers } from "@/rally/members/useRallyDialMembers";
import { useAppStore } from "@/store/appStore";
import type { CompassEntry } from "./compassPins";

/** The other rally members, unless the settings hide them. */
export function useCompassMembers(): readonly CompassEntry[] {
  const t = useT();
  // Both the switch for compass pins and the rally's own key among the hidden groups can turn the
  // members off.
  const enabled = useAppStore(
    ({ showCompassPins, hiddenCompassGroupIds }) =>
      showCompassPins && !hiddenCompassGroupIds.includes(RALLY_COMPASS_KEY),
  );
  const members = useRallyDialMembers({ enabled });
  const isLastKnown = useLastKnown(members.map(({ at }) => at));
  // Joined into one string because the memo below compares it by value; a new array on each render
  // would rebuild the entries each time.
  const silent = members
    .filter(({ at }) => isLastKnown(at))
    .map(({ uid }) => uid)
    .join();
  return useMemo(() => {
    const silentUids = new Set(silent.split(","));
    return members.map(({ uid, name, latitude, longitude, accuracy, photo, icon }) => ({
      pin: {
        id: `rally:${uid}`,
        name: name.trim() || t("rally.memberFallback"),
        latitude,
        longitude,
        ...(accuracy !== null && { accuracy }),
        category: "map-pin",
        photoUri: null,
      },
      avatar: { uri: photo, icon },
      opacityScale: silentUids.has(uid) ? LAST_KNOWN_OPACITY : 1,
    }));
  }, [members, silent, t]);
}
