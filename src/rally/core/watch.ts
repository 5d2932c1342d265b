/*
 * Delivers a rally's records to the app through database listeners, parsed by the readers in
 * `records`. Member listeners are also kept in `subscriptions`, so that `pollRallyMembers` can
 * feed the same callbacks over REST when that transport is preferred.
 */
import { onValue, ref } from "firebase/database";
import { restGet } from "@/cloud/rest";
import { msSince } from "@/lib/msSince";
import { rwarn } from "@/location/log";
import { useAppStore } from "@/store/appStore";
import { db, logTransport, preferRestTransport } from "./connection";
import { type RallyMembers, type RallySnapshot, readMembers, readRally } from "./records";

const POLL_INTERVAL_MS = 60_000;

interface RosterSubscription {
  rallyId: string;
  onMembers: (members: RallyMembers) => void;
}
const subscriptions = new Set<RosterSubscription>();

/** Reports the members now and at every change, and `onCancel` when the database ends the listener. */
export function subscribeToRallyMembers(
  rallyId: string,
  onMembers: (members: RallyMembers) => void,
  onCancel?: () => void,
): () => void {
  // A new object for each call, so two subscribers with the same rally and callback are removed
  // separately.
  const subscription = { rallyId, onMembers };
  subscriptions.add(subscription);
  const stop = onValue(
    ref(db, `rallies/${rallyId}/members`),
    (snapshot) => onMembers(readMembers(snapshot.val())),
    (error) => {
      rwarn("[rally] roster listener cancelled:", error.message);
      onCancel?.();
    },
  );
  return () => {
    subscriptions.delete(subscription);
    stop();
  };
}

let polledAt = 0;

/** Replaces the member listeners while the socket is suspended. */
export async function pollRallyMembers(): Promise<void> {
  const rallyId = useAppStore.getState().activeRally?.id;
  const open = [...subscriptions].filter((one) => one.rallyId === rallyId);
  if (open.length === 0 || !preferRestTransport()) return;
  if (msSince(polledAt) < POLL_INTERVAL_MS) return;
  // Set before the request, so calls during the read don't start another, and a failed read also
  // waits out the interval.
  polledAt = Date.now();
  logTransport("members", true);
  const value = await restGet(`rallies/${rallyId}/members`);
  if (value === null) return;
  const members = readMembers(value);
  // A subscriber may have left during the read and must not be called any more.
  for (const one of open) if (subscriptions.has(one)) one.onMembers(members);
}

/** Reports the whole rally now and at every change. */
export const subscribeToRally = (rallyId: string, onRally: (rally: RallySnapshot) => void) =>
  onValue(
    ref(db, `rallies/${rallyId}`),
    (snapshot) => onRally(readRally(snapshot.val())),
    (error) => rwarn("[rally] listener cancelled:", error.message),
  );
