import type { StateFields } from "./fields";
import { generateId } from "./records";
import type { QueuedRecord } from "./types";

/** The state's fields that the cloud backup contains. */
export type Backup = Pick<StateFields, "pins" | "groups" | "guesses" | "trails">;
export type Collection = keyof Backup;
type BackupRecord = Backup["pins" | "groups" | "guesses"][number] | Backup["trails"][string];

export interface RestoredBackup extends Backup {
  /** Id of the user whose backup has these records. Without it, they are backed up like edits. */
  account?: string | undefined;
}

const COLLECTIONS = ["pins", "groups", "guesses", "trails"] as const;

// oxlint-disable-next-line no-control-regex
const SPECIAL_IN_KEY = /[_.$#[\]/\u0000-\u001f\u007f]/g;

/** The path of a record in the backup. Its key is never a number, which means a position in a list. */
export function pathOf(collection: Collection, id: string): string {
  const key = id.replace(SPECIAL_IN_KEY, (character) => `_${character.charCodeAt(0)}_`);
  return `${collection}/${/^\d*$/.test(key) ? "_" : ""}${key}`;
}

/** The records of a state by path, without those that are the same object in `other`. */
export function recordsOf(state: Backup, other?: Backup): Map<string, BackupRecord> {
  const records = new Map<string, BackupRecord>();
  for (const collection of COLLECTIONS) {
    if (state[collection] === other?.[collection]) continue;
    const known = new Set(Object.values<BackupRecord>(other?.[collection] ?? {}));
    for (const record of Object.values<BackupRecord>(state[collection])) {
      const id = "id" in record ? record.id : record.pinId;
      if (!known.has(record)) records.set(pathOf(collection, id), record);
    }
  }
  return records;
}

/**
 * Creates queue entries for the given paths. A path that is missing in `records` will be deleted from the
 * backup. Every call creates new keys, so that a finished write removes only the entries that it has
 * read, and none that was added during the write, here or in another window.
 */
function queued(paths: Iterable<string>, records: ReadonlyMap<string, unknown>) {
  const change = generateId();
  return Object.fromEntries(
    [...paths].map((path): [string, QueuedRecord] => [
      `${path} ${change}`,
      { path, isDeleted: !records.has(path) },
    ]),
  );
}

/** Queues all records, for a backup that may lack them. */
export function wholeQueue(state: Backup) {
  const records = recordsOf(state);
  return queued(records.keys(), records);
}

/** The change to a queue. Once it is empty, all records are in the backup. */
export const toQueue = (backupQueue: StateFields["backupQueue"]) => ({
  backupQueue,
  ...(Object.keys(backupQueue).length === 0 && { backupLastSyncedAt: Date.now() }),
});

/**
 * The queue after records of an account's backup were restored. They don't enter it: written back, they
 * would undo what another phone has changed since they were read.
 */
export function queueAfterRestore(state: StateFields, account: string | undefined) {
  if (account === undefined) return {};
  const { cloudBackupEnabled, backupAccount, backupQueue } = state;
  return cloudBackupEnabled && account !== backupAccount
    ? { backupAccount: account, ...toQueue(wholeQueue(state)) }
    : { backupQueue };
}

/**
 * Adds the changed records to the queue in the same change of the state. Both are saved together, so
 * that none is missed if the app is killed.
 */
export function withBackupQueue<Change extends Partial<StateFields>>(
  change: Change,
  state: StateFields,
): Change {
  // A state loaded from storage brings its own queue. Records that it lacks were not deleted by the user.
  if (state.backupAccount === null || "backupQueue" in change) return change;
  // Several times a second only a position or a sensor value changes.
  if (COLLECTIONS.every((name) => (change[name] ?? state[name]) === state[name])) return change;
  const next = { ...state, ...change };
  const [before, after] = [recordsOf(state, next), recordsOf(next, state)];
  const changed = new Set([...before.keys(), ...after.keys()]);
  if (changed.size === 0) return change;
  const earlier = Object.entries(state.backupQueue).filter(([, { path }]) => !changed.has(path));
  return {
    ...change,
    backupQueue: { ...Object.fromEntries(earlier), ...queued(changed, after) },
  };
}
