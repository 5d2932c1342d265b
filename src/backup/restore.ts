import { auth } from "@/account/cloud";
import { useAppStore } from "@/store/appStore";
import { type Backup, COLLECTIONS } from "@/store/backupChanges";
import { readBackup } from "./backupDocument";
import { backupCloud } from "./cloud";
import { mergeBackup } from "./mergeBackup";

/** A backup that can be restored, with the number of its records. */
export interface RemoteBackupSummary {
  pins: number;
  trails: number;
  groups: number;
  guesses: number;
  raw: Backup;
}

export type RestoreResult = Record<
  "pinsAdded" | "trailsAdded" | "groupsAdded" | "guessesAdded",
  number
>;

const countsOf = ({ pins, trails, groups, guesses }: Backup) => ({
  pins: pins.length,
  trails: Object.keys(trails).length,
  groups: groups.length,
  guesses: guesses.length,
});

/** Reads the signed-in user's backup; null if there is none. Rejects if it can't be read. */
export async function fetchRemoteBackup(): Promise<RemoteBackupSummary | null> {
  const uid = auth.currentUser?.uid;
  if (!uid) return null;
  const cloud = backupCloud(uid);
  // A small request first: without a network it fails sooner than the large one.
  await cloud.readMeta();
  const raw = readBackup(await cloud.readAll()).backup;
  const counts = countsOf(raw);
  return Object.values(counts).some((count) => count > 0) ? { ...counts, raw } : null;
}

/** This device's records and those of the backup, without pins that are in the trash here. */
function withBackup(raw: Backup): Backup {
  const state = useAppStore.getState();
  const trashed = new Set(state.trashedPins.map(({ id }) => `pins/${id}`));
  return mergeBackup(state, raw, trashed);
}

/** Whether the backup has records that this device lacks. */
export function addsSomething(raw: Backup): boolean {
  const [state, merged] = [useAppStore.getState(), withBackup(raw)];
  return COLLECTIONS.some((name) => merged[name] !== state[name]);
}

/** Adds the backup's records to this device and returns how many there were. */
export function restoreFromBackup(raw: Backup): RestoreResult {
  const merged = withBackup(raw);
  const [before, after] = [countsOf(useAppStore.getState()), countsOf(merged)];
  useAppStore.getState().importBackup(merged);
  return {
    pinsAdded: after.pins - before.pins,
    trailsAdded: after.trails - before.trails,
    groupsAdded: after.groups - before.groups,
    guessesAdded: after.guesses - before.guesses,
  };
}
