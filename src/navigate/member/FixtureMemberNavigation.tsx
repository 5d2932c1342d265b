import { useState } from "react";
import { TargetNavigation } from "@/navigate/TargetNavigation";
import type { ScreenshotFixture } from "@/store/staged";
import { FollowedMemberContext } from "./FollowedMember";

interface Props {
  fixture: ScreenshotFixture;
  onClose: () => void;
}

/** Guidance to the simulated rally member of a screenshot. */
export function FixtureMemberNavigation({ fixture, onClose }: Props) {
  const [target] = useState(() => fixture.buildLiveTarget?.());
  const [followed] = useState(() => ({
    // `Date.now`, since the ages of positions don't use the frozen clock of the screenshot.
    positionAt: Date.now() - (fixture.display.liveTargetAgeMs ?? 0),
    accuracyM: null,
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
