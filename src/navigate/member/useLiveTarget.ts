import { useT } from "@/i18n";
import { useFollowedRally } from "@/rally/members/useFollowedRally";
import { useAppStore } from "@/store/appStore";
import { type LiveTargetResult, LOCATING, nextLiveTarget, RALLY_OVER } from "./liveTarget";

/** A rally member at their latest position, for as long as the user is in the rally. */
export function useLiveTarget(rallyId: string, memberUid: string): LiveTargetResult {
  const isInRally = useAppStore((state) => state.activeRally?.id === rallyId);
  const fallbackName = useT()("rally.memberFallback");
  const live = useFollowedRally(isInRally, LOCATING, (client, activeId, _uid, report) => {
    let latest = LOCATING;
    return client.subscribeToRally(activeId, (rally) => {
      latest = nextLiveTarget(latest, rally, memberUid, fallbackName);
      report(latest);
    });
  });
  return isInRally ? live : RALLY_OVER;
}
