import type { StateFields } from "./fields";
import type { Json } from "@/lib/isRecord";
import type { BackupChange } from "./types";

/** The fields in the cloud backup. */
export type Backup = Pick<StateFields, "pins" | "groups" | "guesses" | "trails">;
export type Collection = keyof Backup;
export type BackupRecord = Backup["pins" | "groups" | "guesses"][number] | Backup["trails"][string];

/** Trails come last, since they are large and a write may be interrupted. */
export const COLLECTIONS = ["pins", "groups", "guesses", "trails"] as const;

/** The key of a record in the backup, such as "pins/a1b2". Trails have the id of their pin. */
const nameOf = (collection: Collection, record: BackupRecord) =>
  `${collection}/${"id" in record ? record.id : record.pinId}`;

export function recordsOf(backup: Backup): Map<string, BackupRecord> {
  return new Map(
    COLLECTIONS.flatMap((collection) =>
      Object.values<BackupRecord>(backup[collection]).map(
        (record) => [nameOf(collection, record), record] as const,
      ),
    ),
  );
}

/** Records of a state that are new or changed against another state. */
function changedRecords(state: Backup, other: Backup): Map<string, BackupRecord> {
  const records = new Map<string, BackupRecord>();
  for (const collection of COLLECTIONS) {
    if (state[collection] === other[collection]) continue;
    const known = new Set(Object.values<BackupRecord>(other[collection]));
    for (const record of Object.values<BackupRecord>(state[collection])) {
      if (!known.has(record)) records.set(nameOf(collection, record), record);
    }
  }
  return records;
}

/** The texts, numbers and flags of a record, which are enough to detect an edit. */
export function plainMembers(record: object): Json {
  const isPlain = (value: unknown) => value != null && typeof value !== "object";
  return Object.fromEntries(Object.entries(record).filter(([, value]) => isPlain(value)));
}

function changedMembers(before: Json, after: Json): string[] {
  return Object.keys({ ...before, ...after }).filter((name) => before[name] !== after[name]);
}

/** Pins are only deleted through the trash or when they expire. Any other missing pin is data loss. */
function isLostPin(record: BackupRecord, { trashedPins }: StateFields): boolean {
  if (!("latitude" in record)) return false;
  const { id, expiresAt = Infinity } = record;
  return expiresAt > Date.now() && !trashedPins.some((pin) => pin.id === id);
}

/**
 * Extends a change of the state by the list of records that the next backup has to write. Both are
 * saved together, so that they stay consistent if the app is killed.
 */
export function withBackupChanges<Change extends Partial<StateFields>>(
  change: Change,
  state: StateFields,
): Change {
  // Loading the state and merging a backup set `backupChanges` themselves.
  if (!state.backupBase || "backupChanges" in change) return change;
  const next = { ...state, ...change };
  const [before, after] = [changedRecords(state, next), changedRecords(next, state)];
  if (before.size + after.size === 0) return change;

  const changes: Record<string, BackupChange> = { ...state.backupChanges };
  for (const [name, record] of after) {
    const known = changes[name];
    const earlier = before.get(name) ?? known?.removed;
    const members = earlier ? changedMembers(earlier as Json, record as unknown as Json) : [];
    changes[name] = {
      members: [...new Set([...(known?.members ?? []), ...members])],
      isNew: known?.isNew || !before.has(name),
    };
  }
  const gone = [...before].filter(([name]) => !after.has(name));
  // After a data loss nothing is deleted in the cloud: other records may be missing here too.
  if (!gone.some(([, record]) => isLostPin(record, next))) {
    for (const [name, record] of gone) {
      const members = changes[name]?.members ?? [];
      changes[name] = { members, isNew: false, removed: plainMembers(record) };
    }
  }
  return { ...change, backupChanges: changes };
}
