import { useMemo } from "react";
import { useLastKnown } from "@/marks/freshness/useLastKnown";
import { RALLY_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { useRallyDialMembers } from "@/rally/members/useRallyDialMembers";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { CompassPlace } from "./compassPins";

/** The others of the rally, as far as the settings let them show. */
export function useCompassMembers(): readonly CompassPlace[] {
  const t = useT();
  const enabled = useAppStore(
    ({ showCompassPins, hiddenCompassGroupIds }) =>
      showCompassPins && !hiddenCompassGroupIds.includes(RALLY_COMPASS_KEY),
  );
  const members = useRallyDialMembers({ enabled });
  const isLastKnown = useLastKnown(members.map(({ at }) => at));
  const silent = members
    .filter(({ at }) => isLastKnown(at))
    .map(({ uid }) => uid)
    .join();
  return useMemo(() => {
    const silentUids = new Set(silent.split(","));
    return members.map(({ uid, name, latitude, longitude, accuracy, photo, icon }) => ({
      id: `rally:${uid}`,
      name: name.trim() || t("rally.memberFallback"),
      latitude,
      longitude,
      ...(accuracy !== null && { accuracy }),
      category: "map-pin",
      photoUri: null,
      member: { photo, icon, isLastKnown: silentUids.has(uid) },
    }));
  }, [members, silent, t]);
}
