import { createContext, use } from "react";

/** What is known about the rally member that the user navigates to. */
export interface FollowedMember {
  /** When their position was taken. */
  positionAt: number | null;
  /** Their position is too old to be current. */
  isLastKnown: boolean;
  /** When their phone was asked for newer positions, and when that is known to have reached it. */
  askedAt: number | null;
  landedAt: number | null;
  boostedUntil: number | null;
}

export const FollowedMemberContext = createContext<FollowedMember | null>(null);

/** Null when navigating to a place. */
export const useFollowedMember = () => use(FollowedMemberContext);
