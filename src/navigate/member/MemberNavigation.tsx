import { useMemo } from "react";
import { useT } from "@/i18n";
import { useLastKnown } from "@/marks/freshness/useLastKnown";
import { NoTarget } from "@/navigate/NoTarget";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import type { NavigateParams } from "@/navigate/target/navigationTarget";
import { useRallyFocusRequest } from "@/rally/focus/useRallyFocusRequest";
import { useAppStore } from "@/store/appStore";
import { FollowedMemberContext } from "./FollowedMember";
import { useLiveTarget } from "./useLiveTarget";

interface Props {
  rallyId: string;
  memberUid: string;
  routeId: NavigateParams["routeId"];
  onClose: () => void;
}

/** Leads to somebody who moves, for as long as both are in the rally. */
export function MemberNavigation({ rallyId, memberUid, routeId, onClose }: Props) {
  const t = useT();
  const isInRally = useAppStore((state) => state.activeRally?.id === rallyId);
  const live = useLiveTarget(memberUid);
  const { status, name, target, positionAt, boostedUntil, answersLive } = live;
  const followed = isInRally ? rallyId : null;
  const { askedAt, landedAt } = useRallyFocusRequest(followed, memberUid, answersLive);
  const isLastKnown = useLastKnown([positionAt])(positionAt);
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
