import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import {
  answersFocusLive,
  positionTime,
  type RallyMember,
  type RallyPosition,
  type RallySnapshot,
} from "@/rally/core/records";

/** Degrees; some 10 cm. */
const MOVED_DEG = 0.000001;

/** A rally member as a navigation target. */
export interface LiveTarget {
  status: "locating" | "silent" | "live" | "gone";
  name: string;
  /** Keeps its identity until the member moves or looks different. */
  target: NavigationTarget | null;
  /** When their position was taken. */
  positionAt: number | null;
  /** The end of their phone's faster updates. */
  boostedUntil: number | null;
  /** Their phone can be asked for a position at once. */
  answersLive: boolean;
}

export const LOCATING: LiveTarget = {
  status: "locating",
  name: "",
  target: null,
  positionAt: null,
  boostedUntil: null,
  answersLive: false,
};

/** The id comes from a URL and may be the name of an inherited property. */
function entryOf<Entry>(all: Readonly<Record<string, Entry>>, uid: string): Entry | undefined {
  return Object.hasOwn(all, uid) ? all[uid] : undefined;
}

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
    member: { photo: photo ?? null, icon },
  };
}

function isSame(a: NavigationTarget, b: NavigationTarget): boolean {
  return (
    Math.abs(a.latitude - b.latitude) <= MOVED_DEG &&
    Math.abs(a.longitude - b.longitude) <= MOVED_DEG &&
    a.name === b.name &&
    a.member?.photo === b.member?.photo &&
    a.member?.icon === b.member?.icon
  );
}

/** The same record while there is nothing new to show. */
export function nextLiveTarget(
  before: LiveTarget,
  { members, positions }: RallySnapshot,
  uid: string,
  nameless: string,
): LiveTarget {
  const member = entryOf(members, uid);
  const position = entryOf(positions, uid);
  const name = member?.name.trim() || before.name || nameless;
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
  const boostedUntil = position.boostedUntil ?? null;
  const isUnchanged =
    before.target === target &&
    before.positionAt === positionAt &&
    before.boostedUntil === boostedUntil &&
    before.answersLive === answersLive;
  if (isUnchanged) return before;
  return { status: "live", name, target, positionAt, boostedUntil, answersLive };
}
