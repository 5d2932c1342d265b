import { useT } from "@/i18n";
import { agoValue } from "@/location/freshness/ageTexts";
import { useLastKnown } from "@/location/freshness/useLastKnown";
import { useTimeUntil } from "@/location/freshness/useTimeUntil";
import type { RallyDialMember } from "@/rally/members/useRallyDialMembers";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";

/** Another member of the rally with a position, as the maps draw them. */
export interface RallyMapMember {
  uid: string;
  /** For screen readers. */
  name: string;
  shortName: string;
  photo: string | null;
  icon: string;
  latitude: number;
  longitude: number;
  accuracyM: number | null;
  /** Age of the position once the next one is due, such as "5m". */
  staleLabel: string | null;
  /** Whether the position is so old that the member is dimmed. */
  lastKnown: boolean;
}

/** The first word of the name, else the start of the uid. */
export function rallyShortName(name: string | null | undefined, uid: string): string {
  return name?.trim().split(/\s+/)[0] || uid.slice(0, 4);
}

/** The age of a position once the next one is due; null before that, or without a time. */
export function rallyStaleLabel(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): string | null {
  if (at === null) return null;
  const { intervalMs } = resolveRallyProfile("normal", normalIntervalMs);
  return now - at >= intervalMs ? agoValue(now - at) : null;
}

const MINUTE_MS = 60_000;

/** When `rallyStaleLabel` changes next; it is rounded to the minute. */
export function nextStaleLabelAt(
  at: number | null,
  now: number,
  normalIntervalMs?: number,
): number {
  if (at === null) return Infinity;
  const halfMinutes = Math.floor((now - at) / MINUTE_MS - 0.5) + 1.5;
  const { intervalMs } = resolveRallyProfile("normal", normalIntervalMs);
  return at + Math.max(intervalMs, halfMinutes * MINUTE_MS);
}

/** The members with the texts of their markers, updated as the positions grow older. */
export function useRallyMapMembers(members: readonly RallyDialMember[]): readonly RallyMapMember[] {
  const t = useT();
  const intervalMs = useAppStore((state) => state.devRallyNormalIntervalMs);
  const now = useTimeUntil((from) =>
    Math.min(...members.map(({ at }) => nextStaleLabelAt(at, from, intervalMs))),
  );
  const isLastKnown = useLastKnown(members.map(({ at }) => at));
  return members.map(({ uid, name, accuracy, at, ...member }) => ({
    ...member,
    uid,
    name: name.trim() || t("rally.memberFallback"),
    shortName: rallyShortName(name, uid),
    accuracyM: accuracy,
    staleLabel: rallyStaleLabel(at, now, intervalMs),
    lastKnown: isLastKnown(at),
  }));
}
