import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";

/** Stands for the pins of no group, or of one that is gone. */
export const UNGROUPED_COMPASS_KEY = "__ungrouped__";
/** Stands for the others of the rally. */
export const RALLY_COMPASS_KEY = "__rally__";

/** The row of the group filter that shows or hides a pin, on the compass and on the map. */
export function compassGroupKey(
  groupId: string | null | undefined,
  groupIds: ReadonlySet<string>,
): string {
  return groupId && groupIds.has(groupId) ? groupId : UNGROUPED_COMPASS_KEY;
}

export function pinsOfShownGroups(
  pins: readonly Pin[],
  groups: readonly { id: string }[],
  hiddenKeys: readonly string[],
): readonly Pin[] {
  if (hiddenKeys.length === 0) return pins;
  const groupIds = new Set(groups.map(({ id }) => id));
  return pins.filter(({ groupId }) => !hiddenKeys.includes(compassGroupKey(groupId, groupIds)));
}

/** A pin exactly as far away as the range is within it; null is unlimited. */
export function isWithinRange(from: LatLng | null, place: LatLng, rangeM: number | null): boolean {
  return from === null || rangeM === null || distanceBetween(from, place) <= rangeM;
}
