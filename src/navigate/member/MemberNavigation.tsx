/*
 * Turns the state of a rally member into a screen: guidance if there is a target, otherwise a text
 * that says why there is none. The live target supplies the position, and the focus request
 * supplies the times of asking and landing. Both are joined into one record, which the components
 * under `TargetNavigation` read through the context.
 */
import { useMemo } from "react";
import { useT } from "@/i18n";
import { useRallyLastKnown } from "@/location/freshness/useLastKnown";
import { NoTarget } from "@/navigate/NoTarget";
import type { NavigateParams } from "@/navigate/target/navigationTarget";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import { useRallyFocusRequest } from "@/rally/focus/useRallyFocusRequest";
import { FollowedMemberContext } from "./FollowedMember";
import { useLiveTarget } from "./useLiveTarget";

interface Props {
  rallyId: string;
  memberUid: string;
  routeId: NavigateParams["routeId"];
  onClose: () => void;
}

/** Guidance to a rally member, for as long as both are in the rally. */
export function MemberNavigation({ rallyId, memberUid, routeId, onClose }: Props) {
  const t = useT();
  const live = useLiveTarget(rallyId, memberUid);
  const { status, name, target, positionAt, accuracyM, boostedUntil, answersLive } = live;
  // Null once the user or the member is out of the rally, so that no rally is named in the
  // request. The hook itself must still be called in each render.
  const askedRallyId = status === "over" || status === "gone" ? null : rallyId;
  const { askedAt, landedAt } = useRallyFocusRequest(askedRallyId, memberUid, answersLive);
  const isLastKnown = useRallyLastKnown(positionAt);
  // A context value with a new identity renders all its readers again, so the record changes only
  // with one of its fields.
  const member = useMemo(
    () => ({ positionAt, accuracyM, isLastKnown, askedAt, landedAt, boostedUntil }),
    [positionAt, accuracyM, isLastKnown, askedAt, landedAt, boostedUntil],
  );
  if (status === "over") return <NoTarget text={t("navigate.rallyOver")} onClose={onClose} />;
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
  // Only "silent" and "gone" get here, since a "live" result has a target.
  const text = status === "gone" ? "navigate.memberLeft" : "navigate.memberSilent";
  return <NoTarget text={t(text, { name })} onClose={onClose} />;
}
