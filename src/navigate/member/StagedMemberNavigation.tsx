import { useMemo, useState } from "react";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import type { StagedMember } from "@/store/staged";
import { FollowedMemberContext } from "./FollowedMember";

interface Props {
  member: StagedMember;
  onClose: () => void;
}

/** Leads to somebody in a staged scene: no rally knows them, and no phone is asked for them. */
export function StagedMemberNavigation({ member: { target, ageMs }, onClose }: Props) {
  const [openedAt] = useState(Date.now);
  const followed = useMemo(
    () => ({
      positionAt: openedAt - ageMs,
      isLastKnown: false,
      askedAt: null,
      landedAt: null,
      boostedUntil: null,
    }),
    [openedAt, ageMs],
  );
  return (
    <FollowedMemberContext value={followed}>
      <TargetNavigation target={target} routeId={undefined} onClose={onClose} />
    </FollowedMemberContext>
  );
}
