import type { User } from "firebase/auth";
import { useEffect, useEffectEvent, useState } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";

type Client = typeof import("@/rally/core/watch");

/** Loads the cloud client and calls `start` for the signed-in user, and again if the user changes. */
function followUser(start: (client: Client, user: User) => () => void): () => void {
  let stop = () => {};
  let isStopped = false;
  void untilLoaded("the rally", () =>
    Promise.all([import("@/rally/core/watch"), import("@/cloud/client")]),
  ).then(([client, { auth }]) => {
    if (isStopped) return;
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
    isStopped = true;
    stop();
  };
}

/**
 * The latest value that `watch` has reported about the active rally; `initial` before the first one and
 * without a rally. The cloud client loads only during a rally.
 */
export function useFollowedRally<Value>(
  isEnabled: boolean,
  initial: Value,
  watch: (
    client: Client,
    rallyId: string,
    uid: string,
    report: (value: Value) => void,
  ) => () => void,
): Value {
  const rallyId = useAppStore((state) => state.activeRally?.id);
  const followedId = isEnabled ? rallyId : undefined;
  const [value, setValue] = useState(initial);
  const start = useEffectEvent((client: Client, user: User, id: string) =>
    watch(client, id, user.uid, setValue),
  );
  useEffect(() => {
    if (followedId === undefined) return;
    const stop = followUser((client, user) => start(client, user, followedId));
    return () => {
      stop();
      setValue(initial);
    };
  }, [followedId, initial]);
  return value;
}

/** The number of members of the active rally, the user included; 0 without one. */
export const useRallyMemberCount = (): number =>
  useFollowedRally(true, 0, (client, rallyId, _uid, report) =>
    client.subscribeToRallyMembers(rallyId, (members) => report(Object.keys(members).length)),
  );
