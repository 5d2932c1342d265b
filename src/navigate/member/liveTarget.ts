import { entryOf } from "@/lib/entryOf";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import {
  answersFocusLive,
  positionTime,
  type RallyMember,
  type RallyPosition,
  type RallySnapshot,
} from "@/rally/core/records";

/** Smaller moves, of up to about 10 cm, don't count. */
const MOVED_DEG = 0.000001;

/** A rally member as a navigation target. */
export interface LiveTargetResult {
  /**
   * "silent": no position yet; "gone": no longer a member; "over": the user isn't in the rally.
   */
  status: "locating" | "silent" | "live" | "gone" | "over";
  name: string;
  /** Keeps its identity until the member moves or looks different. */
  target: NavigationTarget | null;
  /** Time of their latest position. */
  positionAt: number | null;
  accuracyM: number | null;
  /** Until then, their phone publishes its position more often. */
  boostedUntil: number | null;
  /** Their phone answers requests for live updates. */
  answersLive: boolean;
}

export const LOCATING: LiveTargetResult = {
  status: "locating",
  name: "",
  target: null,
  positionAt: null,
  accuracyM: null,
  boostedUntil: null,
  answersLive: false,
};
export const RALLY_OVER: LiveTargetResult = { ...LOCATING, status: "over" };

function targetOf(
  uid: string,
  name: string,
  { photo, icon }: RallyMember,
  { lat, lng, accuracy, updatedAt }: RallyPosition,
): NavigationTarget {
  return {
    id: uid,
    name,
    latitude: lat,
    longitude: lng,
    category: "person-hiking",
    photoUri: null,
    ...(updatedAt !== undefined && { createdAt: updatedAt }),
    ...(accuracy !== null && { accuracy }),
    avatarUri: photo ?? null,
    avatarIcon: icon || "user",
  };
}

function isSame(a: NavigationTarget, b: NavigationTarget): boolean {
  return (
    Math.abs(a.latitude - b.latitude) <= MOVED_DEG &&
    Math.abs(a.longitude - b.longitude) <= MOVED_DEG &&
    a.name === b.name &&
    a.avatarUri === b.avatarUri &&
    a.avatarIcon === b.avatarIcon
  );
}

/** The result after a change of the rally; the same record if nothing shown has changed. */
export function nextLiveTarget(
  before: LiveTargetResult,
  { members, positions }: RallySnapshot,
  uid: string,
  fallbackName: string,
): LiveTargetResult {
  const member = entryOf(members, uid);
  const position = entryOf(positions, uid);
  const name = member?.name.trim() || before.name || fallbackName;
  if (!member) return before.status === "gone" ? before : { ...LOCATING, status: "gone", name };
  const answersLive = answersFocusLive(member);
  if (!position) {
    const isSilent = before.status === "silent" && before.name === name;
    return isSilent && before.answersLive === answersLive
      ? before
      : { ...LOCATING, status: "silent", name, answersLive };
  }
  const found = targetOf(uid, name, member, position);
  const target = before.target && isSame(before.target, found) ? before.target : found;
  const positionAt = positionTime(position);
  const accuracyM = position.accuracy;
  const boostedUntil = position.boostedUntil ?? null;
  const isUnchanged =
    before.target === target &&
    before.positionAt === positionAt &&
    before.accuracyM === accuracyM &&
    before.boostedUntil === boostedUntil &&
    before.answersLive === answersLive;
  if (isUnchanged) return before;
  return { status: "live", name, target, positionAt, accuracyM, boostedUntil, answersLive };
}
