import { useMemo } from "react";
import { useT } from "@/i18n";
import { useRallyLastKnown } from "@/marks/freshness/useLastKnown";
import { NoTarget } from "@/navigate/NoTarget";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import type { NavigateParams } from "@/navigate/target/navigationTarget";
import { useRallyFocusRequest } from "@/rally/focus/useRallyFocusRequest";
import { useFollowedRally } from "@/rally/members/followRally";
import { useAppStore } from "@/store/appStore";
import { FollowedMemberContext } from "./FollowedMember";
import { type LiveTarget, LOCATING, nextLiveTarget } from "./liveTarget";

interface Props {
  rallyId: string;
  memberUid: string;
  routeId: NavigateParams["routeId"];
  onClose: () => void;
}

/** Guidance to a rally member, for as long as both are in the rally. */
export function MemberNavigation({ rallyId, memberUid, routeId, onClose }: Props) {
  const t = useT();
  const isInRally = useAppStore((state) => state.activeRally?.id === rallyId);
  const live = useLiveTarget(memberUid);
  const { status, name, target, positionAt, boostedUntil, answersLive } = live;
  const followed = isInRally ? rallyId : null;
  const { askedAt, landedAt } = useRallyFocusRequest(followed, memberUid, answersLive);
  const isLastKnown = useRallyLastKnown(positionAt);
  const member = useMemo(
    () => ({ positionAt, isLastKnown, askedAt, landedAt, boostedUntil }),
    [positionAt, isLastKnown, askedAt, landedAt, boostedUntil],
  );
  if (!isInRally) return <NoTarget text={t("navigate.rallyOver")} onClose={onClose} />;
  if (target) {
    return (
      <FollowedMemberContext value={member}>
        <TargetNavigation target={target} routeId={routeId} onClose={onClose} />
      </FollowedMemberContext>
    );
  }
  if (status === "locating") {
    return <NoTarget isWaiting text={t("rally.locating")} onClose={onClose} />;
  }
  const text = status === "gone" ? "navigate.memberLeft" : "navigate.memberSilent";
  return <NoTarget text={t(text, { name })} onClose={onClose} />;
}

/** A member of the active rally, at their latest position. */
function useLiveTarget(memberUid: string): LiveTarget {
  const nameless = useT()("rally.memberFallback");
  return useFollowedRally(true, LOCATING, (client, rallyId, _uid, see) => {
    let seen = LOCATING;
    return client.subscribeToRally(rallyId, (rally) => {
      seen = nextLiveTarget(seen, rally, memberUid, nameless);
      see(seen);
    });
  });
}
