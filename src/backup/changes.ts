import { type BackupRecord, nameOf } from "./collections";
import { differences, fingerprint, type Prints } from "./fingerprint";
import type { Entry, Ledger } from "./ledger";

/** What happens to one record in the cloud. */
export interface Change {
  name: string;
  /** Absent for a record that goes. */
  record?: BackupRecord;
  /** What alone has changed in it; absent where the whole record is written. */
  members?: readonly string[];
  entry: Entry;
}

// oxlint-disable-next-line no-control-regex
const SPECIAL_IN_KEY = /[_.$#[\]/\u0000-\u001f\u007f]/g;

/**
 * Each record lies under its own id: two phones that write at the same moment never take the same
 * place, and no two ids share one. An id of digits alone would be a position, where early releases
 * kept other records.
 */
function keyOf(name: string): string {
  const id = name.slice(name.indexOf("/") + 1);
  const key = id.replace(SPECIAL_IN_KEY, (character) => `_${character.charCodeAt(0)}_`);
  return /^\d*$/.test(key) ? `_${key}` : key;
}

const PLACE = ["latitude", "longitude"];

/**
 * Another phone may have changed the same record: a pin that is merely opened here must not take back
 * the notes written there. The two halves of a place stay together, and so does a trail. Where early
 * releases keep their lists, another record may have come to lie meanwhile: nothing is mixed there.
 */
function changedMembers(name: string, entry: Entry, prints: Prints): string[] | undefined {
  if (name.startsWith(nameOf("trails", "")) || entry.key !== keyOf(name)) return undefined;
  const members = differences(entry.prints, prints);
  const isMoved = members.some((member) => PLACE.includes(member));
  return isMoved ? [...new Set([...members, ...PLACE])] : members;
}

/** What the cloud lacks of these records, and what it still holds of the removed ones. */
export function changesFor(
  records: ReadonlyMap<string, BackupRecord>,
  removed: ReadonlySet<string>,
  { entries }: Ledger,
): Change[] {
  const changes: Change[] = [];
  for (const name of removed) {
    const entry = entries.get(name);
    if (entry && !records.has(name)) changes.push({ name, entry });
  }
  for (const [name, record] of records) {
    const entry = entries.get(name);
    const prints = fingerprint(record);
    if (!entry) {
      changes.push({ name, record, entry: { key: keyOf(name), prints } });
    } else if (differences(entry.prints, prints).length > 0) {
      const members = changedMembers(name, entry, prints);
      changes.push({ name, record, members, entry: { key: entry.key, prints } });
    }
  }
  return changes;
}

export interface Part {
  changes: Change[];
  /** The members of a merge of the whole document, as JSON. */
  members: string[];
}

function membersOf({ name, record, members, entry }: Change): string[] {
  const path = `${name.slice(0, name.indexOf("/"))}/${entry.key}`;
  const line = (place: string, value: unknown) =>
    `${JSON.stringify(place)}:${JSON.stringify(value ?? null)}`;
  if (!members) return [line(path, record)];
  const values = record as unknown as Record<string, unknown>;
  return members.map((member) => line(`${path}/${member}`, values[member]));
}

/** A megabyte goes through on a slow network too, and what has gone through need not go again. */
const PART_LENGTH = 1_000_000;

/** Cuts the changes into writes, each made up only when its turn comes. */
export function* partsOf(changes: readonly Change[]): Generator<Part> {
  let part: Part = { changes: [], members: [] };
  let length = 0;
  for (const change of changes) {
    const members = membersOf(change);
    const added = members.reduce((sum, member) => sum + member.length, 0);
    if (length > 0 && length + added > PART_LENGTH) {
      yield part;
      part = { changes: [], members: [] };
      length = 0;
    }
    part.changes.push(change);
    part.members.push(...members);
    length += added;
  }
  if (length > 0) yield part;
}
