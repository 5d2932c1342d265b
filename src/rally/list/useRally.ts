import type { RallySnapshot } from "@/rally/core/records";
import { useFollowedRally } from "@/rally/members/followRally";

interface SeenRally {
  rally: RallySnapshot;
  ownUid: string;
}

/** All about the active rally, as it changes; null until it is there. */
export const useRally = (): SeenRally | null =>
  useFollowedRally<SeenRally | null>(true, null, (client, rallyId, ownUid, see) =>
    client.subscribeToRally(rallyId, (rally) => see({ rally, ownUid })),
  );
