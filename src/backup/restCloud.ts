import { auth } from "@/account/cloud";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { orAborted, withinLimits } from "@/platform/network";
import type { Cloud } from "./cloud";

/** Without a network nobody waits longer than this to hear of it. */
const ANSWER_TIMEOUT_MS = 15_000;
/** For what may be many megabytes over a slow network. */
const TRANSFER_TIMEOUT_MS = 180_000;

/**
 * The signed-in person's document over plain requests: unlike the socket's client, which keeps what it
 * was given and sends it whenever there is a network again, a request can be called off and then
 * never arrives.
 */
export function restCloud(uid: string, stop?: AbortSignal): Cloud {
  function request(path: string, timeoutMs: number, merged?: string): Promise<unknown> {
    return withinLimits({ timeoutMs, signal: stop }, async (signal) => {
      const user = auth.currentUser;
      if (user?.uid !== uid) throw new Error("Signed out");
      async function ask(isFresh: boolean): Promise<Response> {
        const token = await orAborted(signal, user!.getIdToken(isFresh));
        const address = `${cloudProjectConfig.databaseURL}/users/${uid}${path}.json`;
        // The database would send back all that it was given.
        const query = `auth=${encodeURIComponent(token)}${merged ? "&print=silent" : ""}`;
        return fetch(`${address}?${query}`, {
          signal,
          ...(merged && { method: "PATCH", body: merged }),
        });
      }
      let response = await ask(false);
      // The key has run out, or the account is gone: then there is no other, and this signs out.
      if (response.status === 401) response = await ask(true);
      if (!response.ok) throw new Error(`The cloud answers ${response.status}`);
      return merged ? null : response.json();
    });
  }

  return {
    read: (member) =>
      member ? request(`/${member}`, ANSWER_TIMEOUT_MS) : request("", TRANSFER_TIMEOUT_MS),
    async merge(update) {
      await request("", TRANSFER_TIMEOUT_MS, JSON.stringify(update));
    },
    confirmAccount: () =>
      withinLimits({ timeoutMs: ANSWER_TIMEOUT_MS, signal: stop }, async (signal) => {
        await orAborted(signal, auth.currentUser?.getIdToken(true) ?? Promise.reject());
      }),
  };
}
