import { useT } from "@/i18n";
import { useFollowedRally } from "@/rally/members/followRally";
import { type LiveTarget, LOCATING, nextLiveTarget } from "./liveTarget";

/** Somebody in the active rally, while they move. */
export function useLiveTarget(memberUid: string): LiveTarget {
  const nameless = useT()("rally.memberFallback");
  return useFollowedRally(true, LOCATING, (client, rallyId, _uid, see) => {
    let seen = LOCATING;
    return client.subscribeToRally(rallyId, (rally) => {
      seen = nextLiveTarget(seen, rally, memberUid, nameless);
      see(seen);
    });
  });
}
