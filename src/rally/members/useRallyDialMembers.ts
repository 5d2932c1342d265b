import { positionTime, type RallySnapshot } from "@/rally/core/records";
import { useFollowedRally } from "./followRally";

/** Somebody else in the rally, as the dial and the map draw them. */
export interface RallyDialMember {
  uid: string;
  name: string;
  photo: string | null;
  icon: string;
  latitude: number;
  longitude: number;
  /** Metres. */
  accuracy: number | null;
  /** When their position was taken. */
  at: number | null;
}

const NOBODY: readonly RallyDialMember[] = [];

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
 * The others of the active rally; null until it is known who they are. Battery and the like change
 * without a word from here.
 */
export const useRallyOthers = (isEnabled: boolean) =>
  useFollowedRally<readonly RallyDialMember[] | null>(
    isEnabled,
    null,
    (client, rallyId, uid, see) => {
      let drawn = "";
      return client.subscribeToRally(rallyId, (rally) => {
        const others = othersWithPosition(rally, uid);
        const signature = JSON.stringify(others);
        if (signature === drawn) return;
        drawn = signature;
        see(others);
      });
    },
  );

export const useRallyDialMembers = ({ enabled }: { enabled: boolean }) =>
  useRallyOthers(enabled) ?? NOBODY;
