import { auth } from "@/cloud/client";
import { useAppStore } from "@/store/appStore";
import type { Backup, RestoredBackup } from "@/store/backupQueue";
import { hasLists, readBackup } from "./backupDocument";
import { backupCloud } from "./cloud";

const countsOf = ({ pins, trails, groups, guesses }: Backup) => ({
  pins: pins.length,
  trails: Object.keys(trails).length,
  groups: groups.length,
  guesses: guesses.length,
});

/**
 * The backup's trails whose pins are in the backup or on this phone, also in its trash. The backup has more
 * trails: it keeps those of pins that another phone has in its trash.
 */
function restorableTrails({ pins, trails }: Backup): Backup["trails"] {
  const state = useAppStore.getState();
  const pinIds = new Set([...pins, ...state.pins, ...state.trashedPins].map(({ id }) => id));
  return Object.fromEntries(Object.entries(trails).filter(([pinId]) => pinIds.has(pinId)));
}

/** A backup that can be restored, with the number of its records. */
export interface RemoteBackupSummary extends ReturnType<typeof countsOf> {
  raw: RestoredBackup;
}

/** Reads the signed-in user's backup; null if there is none. Rejects if it can't be read. */
export async function fetchRemoteBackup(): Promise<RemoteBackupSummary | null> {
  const uid = auth.currentUser?.uid;
  if (!uid) return null;
  const cloud = backupCloud(uid);
  await cloud.confirmAccount();
  // Records deleted here can still be in the backup, and mustn't be restored.
  const queue = Object.values(useAppStore.getState().backupQueue);
  const deleted = new Set(queue.filter(({ isDeleted }) => isDeleted).map(({ path }) => path));
  const document = await cloud.read();
  // Earlier versions stored lists. Without an account, their records are backed up again, one by one.
  const account = hasLists(document) ? undefined : uid;
  const raw = { ...readBackup(document, deleted), account };
  const counts = countsOf({ ...raw, trails: restorableTrails(raw) });
  const isEmpty = Object.values(counts).every((count) => count === 0);
  return isEmpty ? null : { ...counts, raw };
}

/** The local records, followed by incoming ones with new ids. */
function dedupeById<Item extends { id: string }>(local: Item[], incoming: Item[]): Item[] {
  const ids = new Set(local.map(({ id }) => id));
  return [...local, ...incoming.filter(({ id }) => !ids.has(id))];
}

/** This phone's records with those that only the backup has, and how many that adds. */
function withBackup(raw: Backup) {
  const state = useAppStore.getState();
  const trashed = new Set(state.trashedPins.map(({ id }) => id));
  const restorable = raw.pins.filter(({ id }) => !trashed.has(id));
  // Photo files are not part of the backup.
  const withoutPhotos = restorable.map((pin) => ({ ...pin, photoUri: null }));
  const merged: Backup = {
    pins: dedupeById(state.pins, withoutPhotos),
    groups: dedupeById(state.groups, raw.groups),
    guesses: dedupeById(state.guesses, raw.guesses),
    trails: { ...restorableTrails(raw), ...state.trails },
  };
  const [before, after] = [countsOf(state), countsOf(merged)];
  const added = {
    pinsAdded: after.pins - before.pins,
    trailsAdded: after.trails - before.trails,
    groupsAdded: after.groups - before.groups,
    guessesAdded: after.guesses - before.guesses,
  };
  return { merged, added };
}

export type RestoreResult = ReturnType<typeof withBackup>["added"];

/** Whether the backup has records that this phone lacks. */
export const addsSomething = (raw: Backup): boolean =>
  Object.values(withBackup(raw).added).some((count) => count > 0);

/** Adds the backup's records to this phone and returns how many there were. */
export function restoreFromBackup(raw: RestoredBackup): RestoreResult {
  const { merged, added } = withBackup(raw);
  useAppStore.getState().importBackup({ ...merged, account: raw.account });
  return added;
}
