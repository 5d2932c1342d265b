import { createContext, use } from "react";

/** What is known of somebody to whom the way leads, beside their place. */
export interface FollowedMember {
  /** When their position was taken. */
  positionAt: number | null;
  /** Nobody knows whether they are still there. */
  isLastKnown: boolean;
  /** When their phone was asked for newer positions, and when that is known to have reached it. */
  askedAt: number | null;
  landedAt: number | null;
  boostedUntil: number | null;
}

export const FollowedMemberContext = createContext<FollowedMember | null>(null);

/** Null where the way leads to a place. */
export const useFollowedMember = () => use(FollowedMemberContext);
