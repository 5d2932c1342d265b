import { i18n } from "@/i18n";
import type { ConsumerRequest } from "@/location/background/request";
import { LocationAccuracy } from "@/platform/location/types";
import type { RallyMembers } from "@/rally/core/records";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";

export interface RallyCadence {
  stationary: boolean;
  /** Developer setting that replaces the normal interval. */
  baselineMs: number;
  pauseWhenStill: boolean;
}

export function cadenceFromStore(): RallyCadence {
  const state = useAppStore.getState();
  return {
    stationary: state.rallyStationary,
    baselineMs: state.devRallyNormalIntervalMs,
    pauseWhenStill: state.devRallyPauseWhenStill,
  };
}

function notificationBody(members: RallyMembers | null, uid: string | null): string {
  const others = Object.entries(members ?? {}).filter(([key]) => key !== uid);
  const name = others[0]?.[1].name.trim();
  if (others.length === 0) return i18n.t("rally.notificationBodyEmpty");
  if (others.length === 1 && name) return i18n.t("rally.notificationBodyNamed", { name });
  return i18n.t("rally.notificationBodyCount", { count: others.length });
}

/** Texts of the notification that Android shows while the location service runs. */
export const notificationTexts = (members: RallyMembers | null, uid: string | null) => ({
  notificationTitle: i18n.t("rally.notificationTitle"),
  notificationBody: notificationBody(members, uid),
});

/** The same request during a boost, when `watchWhileBoosted` takes additional fixes. */
export function buildRallyRequest({
  stationary,
  baselineMs,
  pauseWhenStill,
  ...texts
}: RallyCadence & ReturnType<typeof notificationTexts>): ConsumerRequest {
  const { intervalMs } = resolveRallyProfile("normal", baselineMs);
  return {
    accuracy: stationary ? LocationAccuracy.balanced : LocationAccuracy.high,
    // Fixes come by time alone; `handleRallyLocations` applies the distance rule.
    distanceInterval: 0,
    timeInterval: intervalMs,
    deferredUpdatesInterval: intervalMs,
    pausesUpdatesAutomatically: pauseWhenStill,
    ...texts,
  };
}
