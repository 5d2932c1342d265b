import { positionTime, type RallySnapshot } from "@/rally/core/records";
import { useFollowedRally } from "./useFollowedRally";

/** Another member with a position, as the compass dial and the maps draw them. */
export interface RallyDialMember {
  uid: string;
  name: string;
  photo: string | null;
  icon: string;
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy: number | null;
  /** The time of the position. */
  at: number | null;
}

export const NOBODY: readonly RallyDialMember[] = [];

function othersWithPosition(
  { members, positions }: RallySnapshot,
  ownUid: string,
): readonly RallyDialMember[] {
  return Object.entries(members).flatMap(([uid, { name, photo, icon }]) => {
    const position = positions[uid];
    if (uid === ownUid || !position) return [];
    const { lat: latitude, lng: longitude, accuracy } = position;
    const at = positionTime(position);
    return [{ uid, name, photo: photo ?? null, icon, latitude, longitude, accuracy, at }];
  });
}

/**
 * The other members with a position; null until the first snapshot. The list keeps its identity until one
 * of its fields changes.
 */
export const useRallyOthers = (isEnabled: boolean) =>
  useFollowedRally<readonly RallyDialMember[] | null>(
    isEnabled,
    null,
    (client, rallyId, uid, report) => {
      let lastSignature = "";
      return client.subscribeToRally(rallyId, (rally) => {
        const others = othersWithPosition(rally, uid);
        const signature = JSON.stringify(others);
        if (signature === lastSignature) return;
        lastSignature = signature;
        report(others);
      });
    },
  );

/** The other members with a position; none until they are known. */
export const useRallyDialMembers = ({ enabled }: { enabled: boolean }) =>
  useRallyOthers(enabled) ?? NOBODY;
