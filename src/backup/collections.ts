import type { StateFields } from "@/store/fields";

/** What the backup holds of the state. */
export type Backup = Pick<StateFields, "pins" | "groups" | "trails" | "guesses">;
export type Collection = keyof Backup;
export type BackupRecord = Backup["pins" | "groups" | "guesses"][number] | Backup["trails"][string];

/** Large ones last: a write that breaks off has brought the places. */
export const COLLECTIONS = ["pins", "groups", "guesses", "trails"] as const;

export function backupOf({ pins, groups, trails, guesses }: Backup): Backup {
  return { pins, groups, trails, guesses };
}

export function isSameBackup(one: Backup, other: Backup): boolean {
  return COLLECTIONS.every((name) => one[name] === other[name]);
}

/** Names a record in the whole backup. */
export const nameOf = (collection: Collection, id: string) => `${collection}/${id}`;

/** All records by their names. */
export function recordsOf(backup: Backup): Map<string, BackupRecord> {
  const records = new Map<string, BackupRecord>();
  for (const collection of ["pins", "groups", "guesses"] as const) {
    for (const record of backup[collection]) records.set(nameOf(collection, record.id), record);
  }
  for (const [pinId, trail] of Object.entries(backup.trails)) {
    records.set(nameOf("trails", pinId), trail);
  }
  return records;
}
