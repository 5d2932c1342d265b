import { useFollowedRally } from "./followRally";

/** How many take part in the active rally, the user among them; 0 without one. */
export const useRallyMemberCount = (): number =>
  useFollowedRally(true, 0, (client, rallyId, _uid, see) =>
    client.subscribeToRallyMembers(rallyId, (members) => see(Object.keys(members).length)),
  );
