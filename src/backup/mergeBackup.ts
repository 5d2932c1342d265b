import type { Backup, Collection } from "@/store/backupChanges";

/** The local records, followed by incoming ones with new ids. Returns `local` itself if there are none. */
export function dedupeById<Record extends { id: string }>(
  local: Record[],
  incoming: readonly Record[],
): Record[] {
  const ids = new Set(local.map(({ id }) => id));
  const added = incoming.filter(({ id }) => !ids.has(id));
  return added.length === 0 ? local : [...local, ...added];
}

/**
 * Adds the records that only the backup has; own records never change. `unwanted` has the names of records
 * that are not added, such as "pins/a1b2".
 */
export function mergeBackup(own: Backup, backup: Backup, unwanted: ReadonlySet<string>): Backup {
  const isWanted =
    (collection: Collection) =>
    ({ id }: { id: string }) =>
      !unwanted.has(`${collection}/${id}`);
  // Trails without a pin are kept, since the pin may be restored from the trash or by another device.
  const newTrails = Object.entries(backup.trails).filter(
    ([id]) => !Object.hasOwn(own.trails, id) && isWanted("trails")({ id }),
  );
  return {
    pins: dedupeById(own.pins, backup.pins.filter(isWanted("pins"))),
    groups: dedupeById(own.groups, backup.groups.filter(isWanted("groups"))),
    guesses: dedupeById(own.guesses, backup.guesses.filter(isWanted("guesses"))),
    trails:
      newTrails.length === 0 ? own.trails : { ...own.trails, ...Object.fromEntries(newTrails) },
  };
}
