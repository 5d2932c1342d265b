import { createContext, use } from "react";

/** What is known about the rally member that the user navigates to. */
export interface FollowedMember {
  /** Time of their latest position. */
  positionAt: number | null;
  accuracyM: number | null;
  /** Their latest position is too old to count as current. */
  isLastKnown: boolean;
  /** When live updates were requested from their phone, and when it received the request. */
  askedAt: number | null;
  landedAt: number | null;
  boostedUntil: number | null;
}

export const FollowedMemberContext = createContext<FollowedMember | null>(null);

/** Null if the target isn't a rally member. */
export const useFollowedMember = () => use(FollowedMemberContext);
