import type { Backup, Collection } from "@/store/backupChanges";

/** The local records and, after them, incoming ones whose ids are new. The same list when there are none. */
export function dedupeById<Record extends { id: string }>(
  local: Record[],
  incoming: readonly Record[],
): Record[] {
  const ids = new Set(local.map(({ id }) => id));
  const added = incoming.filter(({ id }) => !ids.has(id));
  return added.length === 0 ? local : [...local, ...added];
}

/**
 * Adds what only the backup has; nothing on this phone is changed or left out. `unwanted` holds the
 * names of records that don't come back, such as "pins/a1b2".
 */
export function mergeBackup(own: Backup, backup: Backup, unwanted: ReadonlySet<string>): Backup {
  const isWanted =
    (collection: Collection) =>
    ({ id }: { id: string }) =>
      !unwanted.has(`${collection}/${id}`);
  // A trail without a pin is kept too: the pin may come back from the trash, or from another phone.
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
