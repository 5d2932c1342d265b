import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";

/** Filter key of pins without an existing group. */
export const UNGROUPED_COMPASS_KEY = "__ungrouped__";
/** Filter key of rally members. */
export const RALLY_COMPASS_KEY = "__rally__";

/** Filter key of a pin. */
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

/** The limit itself counts as within; null is unlimited. */
export function isWithinRange(from: LatLng | null, place: LatLng, rangeM: number | null): boolean {
  return from === null || rangeM === null || distanceBetween(from, place) <= rangeM;
}
