import { sortGroups } from "@/marks/sortGroups";
import type { Pin, PinGroup } from "@/store/types";
import { compassGroupKey, UNGROUPED_COMPASS_KEY } from "./pinFilter";

interface FilterRow {
  key: string;
  /** Null for the pins without a group. */
  group: PinGroup | null;
  count: number;
  shown: boolean;
}

/** One row per group, by name, then one for pins without a group. Counts ignore the range. */
export function filterRows(
  pins: readonly Pin[],
  groups: readonly PinGroup[],
  hiddenKeys: readonly string[],
  language: string,
): FilterRow[] {
  const groupIds = new Set(groups.map(({ id }) => id));
  const counts = new Map<string, number>();
  for (const { groupId } of pins) {
    const key = compassGroupKey(groupId, groupIds);
    counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  const row = (key: string, group: PinGroup | null): FilterRow => ({
    key,
    group,
    count: counts.get(key) ?? 0,
    shown: !hiddenKeys.includes(key),
  });
  const rows = sortGroups(groups, language).map((group) => row(group.id, group));
  return counts.has(UNGROUPED_COMPASS_KEY) ? [...rows, row(UNGROUPED_COMPASS_KEY, null)] : rows;
}
