import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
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
  position: RallyPosition | undefined;
  isMe: boolean;
  isOwner: boolean;
  /** When the position was taken; null without one. */
  at: number | null;
  /** From the user; null while either position is unknown. */
  distanceM: number | null;
}

interface Arrangement {
  ownUid: string | null;
  userLocation: LatLng | null;
  sortMode: PinSortMode;
  query: string;
  language: string;
}

export const placeOf = ({ lat, lng }: RallyPosition): LatLng => ({ latitude: lat, longitude: lng });

/** The members that match the query, in the order of the home tab's sort mode. */
export function rallyRows(rally: RallySnapshot, arrangement: Arrangement): RallyRow[] {
  const { ownUid, userLocation, sortMode, language } = arrangement;
  const query = arrangement.query.trim().toLowerCase();
  const rows = Object.entries(rally.members).flatMap(([uid, member]): RallyRow[] => {
    if (!member.name.toLowerCase().includes(query)) return [];
    const position = rally.positions[uid];
    return [
      {
        uid,
        member,
        position,
        isMe: uid === ownUid,
        isOwner: uid === rally.meta?.owner,
        at: positionTime(position),
        distanceM:
          userLocation && position ? distanceBetween(userLocation, placeOf(position)) : null,
      },
    ];
  });
  if (sortMode === "name") {
    const { compare } = new Intl.Collator(language);
    return rows.sort((a, b) => compare(a.member.name, b.member.name));
  }
  const rank = (row: RallyRow) =>
    sortMode === "nearby" ? (row.distanceM ?? Infinity) : -(row.at ?? -Infinity);
  // Infinity - Infinity is NaN: members without a position rank equal.
  return rows.sort((a, b) => rank(a) - rank(b) || 0);
}
