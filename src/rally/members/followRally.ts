import type { User } from "firebase/auth";
import { useEffect, useEffectEvent, useState } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";

type Client = typeof import("@/rally/core/watch");

/** Starts anew whenever another user signs in. */
function followRally(start: (client: Client, user: User) => () => void): () => void {
  let stop = () => {};
  let isOver = false;
  void untilLoaded("the rally", () =>
    Promise.all([import("@/rally/core/watch"), import("@/account/cloud")]),
  ).then(([client, { auth }]) => {
    if (isOver) return;
    let stopRally = () => {};
    const stopAuth = auth.onAuthStateChanged((user) => {
      stopRally();
      stopRally = user ? start(client, user) : () => {};
    });
    stop = () => {
      stopAuth();
      stopRally();
    };
  });
  return () => {
    isOver = true;
    stop();
  };
}

/**
 * The latest value that `watch` has reported about the active rally, `none` before and without one. The
 * cloud's client loads only while there is a rally.
 */
export function useFollowedRally<Seen>(
  isEnabled: boolean,
  none: Seen,
  watch: (client: Client, rallyId: string, uid: string, see: (seen: Seen) => void) => () => void,
): Seen {
  const rallyId = useAppStore((state) => state.activeRally?.id);
  const followed = isEnabled ? rallyId : undefined;
  const [seen, setSeen] = useState(none);
  const start = useEffectEvent((client: Client, user: User, id: string) =>
    watch(client, id, user.uid, setSeen),
  );
  useEffect(() => {
    if (followed === undefined) return;
    const stop = followRally((client, user) => start(client, user, followed));
    return () => {
      stop();
      setSeen(none);
    };
  }, [followed, none]);
  return seen;
}

/** The number of members of the active rally, the user included; 0 without one. */
export const useRallyMemberCount = (): number =>
  useFollowedRally(true, 0, (client, rallyId, _uid, see) =>
    client.subscribeToRallyMembers(rallyId, (members) => see(Object.keys(members).length)),
  );
