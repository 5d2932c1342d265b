import { onValue, ref } from "firebase/database";
import { restGet } from "@/account/rest";
import { msSince } from "@/lib/msSince";
import { rwarn } from "@/location/log";
import { useAppStore } from "@/store/appStore";
import { db, logTransport, preferRestTransport } from "./connection";
import { type RallyMembers, type RallySnapshot, readMembers, readRally } from "./records";

const POLL_MS = 60_000;

interface RosterWatch {
  rallyId: string;
  onMembers: (members: RallyMembers) => void;
}
const watches = new Set<RosterWatch>();

/** Reports the members now and at every change; `onCancel` when the database refuses. */
export function subscribeToRallyMembers(
  rallyId: string,
  onMembers: (members: RallyMembers) => void,
  onCancel?: () => void,
): () => void {
  const watch = { rallyId, onMembers };
  watches.add(watch);
  const stop = onValue(
    ref(db, `rallies/${rallyId}/members`),
    (snapshot) => onMembers(readMembers(snapshot.val())),
    (error) => {
      rwarn("[rally] roster listener cancelled:", error.message);
      onCancel?.();
    },
  );
  return () => {
    watches.delete(watch);
    stop();
  };
}

let polledAt = 0;

/** Stands in for the member listeners while the socket is suspended. */
export async function pollRallyMembers(): Promise<void> {
  const rallyId = useAppStore.getState().activeRally?.id;
  const asking = [...watches].filter((watch) => watch.rallyId === rallyId);
  if (asking.length === 0 || !preferRestTransport()) return;
  if (msSince(polledAt) < POLL_MS) return;
  polledAt = Date.now();
  logTransport("members", true);
  const value = await restGet(`rallies/${rallyId}/members`);
  if (value === null) return;
  const members = readMembers(value);
  for (const watch of asking) if (watches.has(watch)) watch.onMembers(members);
}

/** Reports the whole rally now and at every change. */
export const subscribeToRally = (rallyId: string, onRally: (rally: RallySnapshot) => void) =>
  onValue(
    ref(db, `rallies/${rallyId}`),
    (snapshot) => onRally(readRally(snapshot.val())),
    (error) => rwarn("[rally] listener cancelled:", error.message),
  );
