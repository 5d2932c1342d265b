import type { Pin, PinGroup, Trail, TrashedPin } from "@/store/types";
import { groupedPositionAt, type GroupedRowItem } from "@/ui/list/groupedRows";
import { sortGroups } from "@/marks/sortGroups";
import { type TrailFigures, trailTotals } from "./trailTotals";

/** Section id of the favourites. */
export const FAVORITES_GROUP_ID = "favorites";

export type ListedPin = (Pin | TrashedPin) & {
  /** Set for landmarks only. */
  region?: string;
};

interface PinItem extends GroupedRowItem {
  kind: "pin";
  pin: ListedPin;
}

export interface GroupHeaderItem {
  kind: "groupHeader";
  id: string;
  /** Null for the pins without a group. */
  groupId: string | null;
  /** Null for sections with a translated name. */
  group: PinGroup | null;
  count: number;
  collapsed: boolean;
}

interface TrailTotalsItem {
  kind: "trailTotals";
  id: string;
  totals: TrailFigures;
}

export type PinListItem = PinItem | GroupHeaderItem | TrailTotalsItem;

export interface ListContent {
  pins: readonly ListedPin[];
  groups: readonly PinGroup[];
  /** Language by which the groups are sorted. */
  language: string;
  favoritesCollapsed?: boolean;
  /** One section in the given order, without headers. */
  flat?: boolean;
  /** If given, each section begins with the totals of its trails. */
  trails?: Readonly<Record<string, Trail>>;
}

function rowsOf(pins: readonly ListedPin[]): PinItem[] {
  return pins.map((pin, index) => ({
    kind: "pin",
    id: pin.id,
    pin,
    position: groupedPositionAt(index, pins.length),
    aboveId: pins[index - 1]?.id ?? null,
    belowId: pins[index + 1]?.id ?? null,
  }));
}

/** Favourites first, then the groups by name, then all other pins. */
export function listItems(content: ListContent): PinListItem[] {
  const { pins, groups, flat = false, favoritesCollapsed = false, trails } = content;
  const contentOf = (key: string, members: readonly ListedPin[]): PinListItem[] => {
    const rows = rowsOf(members);
    const totals = trails && trailTotals(members.flatMap(({ id }) => trails[id] ?? []));
    return totals ? [{ kind: "trailTotals", id: `tt-${key}`, totals }, ...rows] : rows;
  };
  if (flat) return contentOf("all", pins);

  const byGroup = new Map(groups.map(({ id }) => [id, [] as Pin[]]));
  const favorites: Pin[] = [];
  const ungrouped: Pin[] = [];
  for (const pin of pins) {
    if (pin.favorite) favorites.push(pin);
    else (byGroup.get(pin.groupId ?? "") ?? ungrouped).push(pin);
  }
  if (ungrouped.length === pins.length) return contentOf("ungrouped", pins);

  const section = (
    groupId: string | null,
    members: readonly Pin[],
    group: PinGroup | null,
    collapsed: boolean,
  ): PinListItem[] => {
    if (members.length === 0) return [];
    const key = groupId ?? "ungrouped";
    const id = `gh-${key}`;
    return [
      { kind: "groupHeader", id, groupId, group, count: members.length, collapsed },
      ...(collapsed ? [] : contentOf(key, members)),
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
