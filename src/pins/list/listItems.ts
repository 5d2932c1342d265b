import type { Translate } from "@/i18n";
import { sortGroups } from "@/marks/sortGroups";
import type { Pin, PinGroup, TrashedPin } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { groupedPositionAt, type GroupedRowItem } from "@/ui/list/groupedRows";
import type { ByPin, TrailMaps } from "./trailMaps";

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
  name: string;
  /** Colour id of a group. */
  color: string | null;
  glyph?: GlyphName;
  count: number;
  collapsed: boolean;
}

export interface TrailTotalsItem {
  kind: "trailTotals";
  id: string;
  trailCount: number;
  distanceM: number;
  /** Null if no trail has a duration. */
  durationMs: number | null;
  steps: number | null;
}

export type PinListItem = PinItem | GroupHeaderItem | TrailTotalsItem;

export interface ListContent extends TrailMaps {
  pins: readonly ListedPin[];
  /** Without groups only the favourites have a section of their own. */
  groups: readonly PinGroup[];
  /** Keeps the groups in the given order instead of sorting them by name. */
  preserveGroupOrder?: boolean;
  /** Language by which the groups are sorted. */
  language: string;
  t: Translate;
  favoritesCollapsed?: boolean;
  /** One section in the given order, without headers. */
  flattenSections?: boolean;
  /** Each section with two or more trails begins with their totals. */
  trailTotals?: boolean;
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

function sum(values: readonly number[]): number | null {
  return values.length > 0 ? values.reduce((total, value) => total + value, 0) : null;
}

function totalsOf(key: string, pins: readonly ListedPin[], maps: TrailMaps): TrailTotalsItem[] {
  const known = (byPin?: ByPin<number>) => pins.flatMap(({ id }) => byPin?.get(id) ?? []);
  const lengths = known(maps.trailLengthByPin);
  if (lengths.length < 2) return [];
  return [
    {
      kind: "trailTotals",
      id: `tt-${key}`,
      trailCount: lengths.length,
      distanceM: sum(lengths)!,
      durationMs: sum(known(maps.trailDurationByPin)),
      steps: sum(known(maps.trailStepsByPin)),
    },
  ];
}

/** Favourites first, then the groups, then all other pins. */
export function listItems(content: ListContent): PinListItem[] {
  const { pins, groups, language, t } = content;
  const contentOf = (key: string, members: readonly ListedPin[]): PinListItem[] => [
    ...(content.trailTotals ? totalsOf(key, members, content) : []),
    ...rowsOf(members),
  ];
  if (content.flattenSections) return contentOf("all", pins);

  const byGroup = new Map(groups.map(({ id }) => [id, [] as Pin[]]));
  const favorites: Pin[] = [];
  const ungrouped: Pin[] = [];
  for (const pin of pins) {
    if (pin.favorite) favorites.push(pin);
    else (byGroup.get(pin.groupId ?? "") ?? ungrouped).push(pin);
  }
  if (ungrouped.length === pins.length) return contentOf("ungrouped", pins);

  type Header = Pick<GroupHeaderItem, "groupId" | "name" | "color" | "glyph" | "collapsed">;
  const section = (header: Header, members: readonly Pin[]): PinListItem[] => {
    if (members.length === 0) return [];
    const key = header.groupId ?? "ungrouped";
    return [
      { kind: "groupHeader", id: `gh-${key}`, ...header, count: members.length },
      ...(header.collapsed ? [] : contentOf(key, members)),
    ];
  };
  const favoritesHeader: Header = {
    groupId: FAVORITES_GROUP_ID,
    name: t("groups.favorites"),
    color: null,
    glyph: "heart",
    collapsed: content.favoritesCollapsed ?? false,
  };
  const ungroupedHeader: Header = {
    groupId: null,
    name: t("groups.ungrouped"),
    color: null,
    collapsed: false,
  };
  const ordered = content.preserveGroupOrder ? groups : sortGroups(groups, language);
  return [
    ...section(favoritesHeader, favorites),
    ...ordered.flatMap(({ id, name, color, collapsed }) =>
      section({ groupId: id, name, color, collapsed }, byGroup.get(id)!),
    ),
    ...section(ungroupedHeader, ungrouped),
  ];
}
