import type { RallyMember } from "./records";

/** From this version on the other system's app hears of a request also while nobody uses it. */
const SINCE = [1, 10, 1];

/** Whether a member's phone heeds a request from the moment it is written, without being woken. */
export function answersFocusLive(member: RallyMember | null | undefined): boolean {
  if (member?.platform !== "ios" || !member.appVersion) return false;
  const parts = member.appVersion.split(".").map((part) => Number.parseInt(part, 10) || 0);
  const place = SINCE.findIndex((since, index) => (parts[index] ?? 0) !== since);
  return place < 0 || (parts[place] ?? 0) > SINCE[place]!;
}
