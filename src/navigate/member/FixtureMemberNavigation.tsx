import { useState } from "react";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import type { ScreenshotFixture } from "@/store/staged";
import { FollowedMemberContext } from "./FollowedMember";

interface Props {
  fixture: ScreenshotFixture;
  onClose: () => void;
}

/** Leads to the member of a screenshot: no rally is read, and no phone is asked for a position. */
export function FixtureMemberNavigation({ fixture, onClose }: Props) {
  const [target] = useState(() => fixture.buildLiveTarget?.());
  const [followed] = useState(() => ({
    // By the real clock, like the ages of all positions.
    positionAt: Date.now() - (fixture.display.liveTargetAgeMs ?? 0),
    isLastKnown: false,
    askedAt: null,
    landedAt: null,
    boostedUntil: null,
  }));
  if (!target) return null;
  return (
    <FollowedMemberContext value={followed}>
      <TargetNavigation target={target} routeId={undefined} onClose={onClose} />
    </FollowedMemberContext>
  );
}
