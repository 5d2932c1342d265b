import type { DistanceParts } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { UnitFormats } from "@/geo/unitFormats";
import { foldCase } from "@/lib/foldCase";
import {
  positionTime,
  type RallyMember,
  type RallyPosition,
  type RallySnapshot,
} from "@/rally/core/records";
import type { PinSortMode } from "@/store/types";

export interface RallyRow {
  uid: string;
  member: RallyMember;
  isMe: boolean;
  isOwner: boolean;
  /** Time of the position; null without one. */
  at: number | null;
  /** From `sortOrigin`; null if one of the two positions is unknown. */
  distanceM: number | null;
  distanceParts: DistanceParts | null;
  /** Whether a tap opens the member sheet. */
  tappable: boolean;
  /** In percent. */
  battery: number | null;
  charging: boolean;
}

interface RowOptions {
  ownUid: string | null;
  userLocation: LatLng | null;
  /** The user's last position, which may be too old to show distances from it. */
  sortOrigin: LatLng | null;
  sortMode: PinSortMode;
  /** Only members with this text in their name. */
  filterQuery: string;
  units: UnitFormats;
}

export const latLngOf = ({ lat, lng }: RallyPosition): LatLng => ({
  latitude: lat,
  longitude: lng,
});

export function rallyRows(rally: RallySnapshot, options: RowOptions): RallyRow[] {
  const { ownUid, userLocation, sortOrigin, sortMode, units } = options;
  const query = foldCase(options.filterQuery.trim());
  const rows = Object.entries(rally.members).flatMap(([uid, member]): RallyRow[] => {
    if (!foldCase(member.name).includes(query)) return [];
    const position = rally.positions[uid];
    const distanceM =
      sortOrigin && position ? distanceBetween(sortOrigin, latLngOf(position)) : null;
    return [
      {
        uid,
        member,
        isMe: uid === ownUid,
        isOwner: uid === rally.meta?.owner,
        at: positionTime(position),
        distanceM,
        distanceParts: userLocation && distanceM !== null ? units.distanceParts(distanceM) : null,
        tappable: uid !== ownUid,
        battery: position?.battery ?? null,
        charging: position?.charging === true,
      },
    ];
  });
  if (sortMode === "name") {
    const { compare } = new Intl.Collator(units.language);
    return rows.sort((a, b) => compare(a.member.name, b.member.name));
  }
  const rank = (row: RallyRow) =>
    sortMode === "nearby" ? (row.distanceM ?? Infinity) : -(row.at ?? -Infinity);
  // Infinity - Infinity is NaN: members without a position rank equal.
  return rows.sort((a, b) => rank(a) - rank(b) || 0);
}
