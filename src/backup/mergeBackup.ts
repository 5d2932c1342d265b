import { type Backup, nameOf } from "./collections";

function joined<Record extends { id: string }>(own: Record[], incoming: readonly Record[]) {
  const ids = new Set(own.map(({ id }) => id));
  const added = incoming.filter(({ id }) => !ids.has(id));
  return added.length === 0 ? own : [...own, ...added];
}

/**
 * The device's own records and, after them, those that only the backup has. None of its own is changed
 * or left out, and a collection to which nothing comes stays the same object. What a person has
 * removed on this device (`removed` holds the records' names) doesn't come back.
 */
export function mergeBackup(own: Backup, incoming: Backup, removed: ReadonlySet<string>): Backup {
  const isWanted = (collection: keyof Backup) => {
    return ({ id }: { id: string }) => !removed.has(nameOf(collection, id));
  };
  const newTrails = Object.entries(incoming.trails).filter(
    ([id]) => !Object.hasOwn(own.trails, id) && isWanted("trails")({ id }),
  );
  return {
    pins: joined(own.pins, incoming.pins.filter(isWanted("pins"))),
    groups: joined(own.groups, incoming.groups.filter(isWanted("groups"))),
    guesses: joined(own.guesses, incoming.guesses.filter(isWanted("guesses"))),
    // A trail may have lost its pin: it is kept for the day on which the pin comes back.
    trails:
      newTrails.length === 0 ? own.trails : { ...own.trails, ...Object.fromEntries(newTrails) },
  };
}
