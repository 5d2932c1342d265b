import type { Pin, PinGroup, TrashedPin } from "@/store/types";
import { groupedPositionAt, type GroupedRowItem } from "@/ui/list/groupedRows";
import { sortGroups } from "@/marks/sortGroups";

/** Stands for the favourites where a section is named by its group's id. */
export const FAVORITES_GROUP_ID = "favorites";

export interface PinItem extends GroupedRowItem {
  kind: "pin";
  pin: Pin | TrashedPin;
}

export interface GroupHeaderItem {
  kind: "groupHeader";
  id: string;
  /** Null for the pins without a group. */
  groupId: string | null;
  /** Null where the name is the app's own text. */
  group: PinGroup | null;
  count: number;
  collapsed: boolean;
}

export type PinListItem = PinItem | GroupHeaderItem;

export interface ListContent {
  pins: readonly (Pin | TrashedPin)[];
  groups: readonly PinGroup[];
  /** Decides the order of the groups. */
  language: string;
  favoritesCollapsed?: boolean;
  /** One section in the given order, without headers. */
  flat?: boolean;
}

function rowsOf(pins: readonly (Pin | TrashedPin)[]): PinItem[] {
  return pins.map((pin, index) => ({
    kind: "pin",
    id: pin.id,
    pin,
    position: groupedPositionAt(index, pins.length),
    aboveId: pins[index - 1]?.id ?? null,
    belowId: pins[index + 1]?.id ?? null,
  }));
}

/** Favourites first, then the groups by name, then the rest; each pin stands in one place only. */
export function listItems(content: ListContent): PinListItem[] {
  const { pins, groups, flat = false, favoritesCollapsed = false } = content;
  if (flat) return rowsOf(pins);

  const byGroup = new Map(groups.map(({ id }) => [id, [] as Pin[]]));
  const favorites: Pin[] = [];
  const ungrouped: Pin[] = [];
  for (const pin of pins) {
    if (pin.favorite) favorites.push(pin);
    else (byGroup.get(pin.groupId ?? "") ?? ungrouped).push(pin);
  }
  if (ungrouped.length === pins.length) return rowsOf(pins);

  const section = (
    groupId: string | null,
    members: readonly Pin[],
    group: PinGroup | null,
    collapsed: boolean,
  ): PinListItem[] => {
    if (members.length === 0) return [];
    const id = `gh-${groupId ?? "ungrouped"}`;
    return [
      { kind: "groupHeader", id, groupId, group, count: members.length, collapsed },
      ...(collapsed ? [] : rowsOf(members)),
    ];
  };
  return [
    ...section(FAVORITES_GROUP_ID, favorites, null, favoritesCollapsed),
    ...sortGroups(groups, content.language).flatMap((group) =>
      section(group.id, byGroup.get(group.id)!, group, group.collapsed),
    ),
    ...section(null, ungrouped, null, false),
  ];
}
